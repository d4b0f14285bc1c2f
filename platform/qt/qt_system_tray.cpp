#include "platform/qt/qt_system_tray.h"
#include <QCursor>

QtSystemTray::QtSystemTray()
{
    connect(&m_icon, &QSystemTrayIcon::activated, this, &QtSystemTray::react);
    connect(&m_icon, &QSystemTrayIcon::messageClicked, this, &QtSystemTray::messageClicked);
}

bool QtSystemTray::isShown() const
{
    return m_icon.isVisible() && QSystemTrayIcon::isSystemTrayAvailable();
}

void QtSystemTray::setIcon(const QIcon &icon)
{
    m_icon.setIcon(icon);
    m_icon.show();
}

void QtSystemTray::setToolTip(const QString &text)
{
    m_icon.setToolTip(text);
}

void QtSystemTray::setMenu(const QList<MenuItem> &items)
{
    m_menu.clear();
    for (const MenuItem &item : items) {
        if (item.key.isEmpty())
            m_menu.addSeparator();
        else
            m_menu.addAction(item.label, this, [this, key = item.key] { Q_EMIT menuItemClicked(key); });
    }
    m_icon.setContextMenu(&m_menu);
}

// Most desktops show the icon's menu themselves.
void QtSystemTray::popUpMenu()
{
    if (!m_menu.isVisible()) m_menu.popup(QCursor::pos());
}

void QtSystemTray::showMessage(const QString &title, const QString &text)
{
    m_icon.showMessage(title, text, m_icon.icon());
}

void QtSystemTray::react(QSystemTrayIcon::ActivationReason reason)
{
    if (reason == QSystemTrayIcon::Trigger) Q_EMIT iconPressed();
    if (reason == QSystemTrayIcon::Context) Q_EMIT iconRightPressed();
}
