#pragma once
#include "platform/notifications.h"
#include "platform/qt/qt_system_tray.h"
#include <QCoroTask>
#include <QHash>
#include <QPointer>

// Over D-Bus, as most Linux desktops offer it; elsewhere as a message beside the tray icon.
class FreedesktopNotifications : public Notifications {
    Q_OBJECT
public:
    explicit FreedesktopNotifications(QtSystemTray *tray);

    bool initialise(const Identity &identity) override;
    void show(const QString &title, const QString &text, const QString &payload) override;

private Q_SLOTS:
    void actionInvoked(uint id, const QString &action);
    void notificationClosed(uint id);

private:
    QCoro::Task<void> send(QString title, QString text, QString payload);
    void showInTray(const QString &title, const QString &text, const QString &payload);

    Identity m_identity;
    QPointer<QtSystemTray> m_tray;
    QHash<uint, QString> m_payloads; // of what is still on the screen
    QString m_trayPayload;
};
