#include "platform/qt/qt_system_tray.h"
#include <QCursor>

QSystemTrayIcon &QtSystemTray::icon()
{
    if (!m_icon) {
        m_icon = std::make_unique<QSystemTrayIcon>();
        connect(m_icon.get(), &QSystemTrayIcon::activated, this, &QtSystemTray::react);
        connect(m_icon.get(), &QSystemTrayIcon::messageClicked, this, &QtSystemTray::messageClicked);
    }
    return *m_icon;
}

bool QtSystemTray::isShown() const
{
    return m_icon && m_icon->isVisible() && QSystemTrayIcon::isSystemTrayAvailable();
}

void QtSystemTray::setIcon(const QIcon &icon)
{
    this->icon().setIcon(icon);
    this->icon().show();
}

void QtSystemTray::setToolTip(const QString &text)
{
    icon().setToolTip(text);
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
    icon().setContextMenu(&m_menu);
}

// Most desktops show the icon's menu themselves.
void QtSystemTray::popUpMenu()
{
    if (!m_menu.isVisible()) m_menu.popup(QCursor::pos());
}

void QtSystemTray::showMessage(const QString &title, const QString &text)
{
    icon().showMessage(title, text, icon().icon());
}

void QtSystemTray::react(QSystemTrayIcon::ActivationReason reason)
{
    if (reason == QSystemTrayIcon::Trigger) Q_EMIT iconPressed();
    if (reason == QSystemTrayIcon::Context) Q_EMIT iconRightPressed();
}
