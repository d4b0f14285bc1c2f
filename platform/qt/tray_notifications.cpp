#include "platform/qt/tray_notifications.h"

TrayNotifications::TrayNotifications(QtSystemTray *tray) : m_tray(tray)
{
    connect(tray, &QtSystemTray::messageClicked, this, [this] { Q_EMIT clicked(m_payload); });
}

void TrayNotifications::show(const QString &title, const QString &text, const QString &payload)
{
    m_payload = payload;
    if (m_tray) m_tray->showMessage(title, text);
}
