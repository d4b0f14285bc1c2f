#pragma once
#include "platform/qt/tray_notifications.h"
#include <QCoroTask>
#include <QHash>

// Over D-Bus, as most Linux desktops offer it; elsewhere as a message beside the tray icon.
class FreedesktopNotifications : public TrayNotifications {
    Q_OBJECT
public:
    using TrayNotifications::TrayNotifications;

    bool initialise(const Identity &identity) override;
    void show(const QString &title, const QString &text, const QString &payload) override;

private Q_SLOTS:
    void actionInvoked(uint id, const QString &action);
    void notificationClosed(uint id);

private:
    QCoro::Task<void> send(QString title, QString text, QString payload);

    Identity m_identity;
    QHash<uint, QString> m_payloads; // of what is still on the screen
};
