#pragma once
#include "platform/notifications.h"
#include "platform/qt/qt_system_tray.h"
#include <QPointer>

// As messages beside the tray icon. It tells of a click, but not on which: the last one's payload counts.
class TrayNotifications : public Notifications {
    Q_OBJECT
public:
    explicit TrayNotifications(QtSystemTray *tray);

    bool initialise(const Identity &) override { return true; }
    void show(const QString &title, const QString &text, const QString &payload) override;

private:
    QPointer<QtSystemTray> m_tray;
    QString m_payload;
};
