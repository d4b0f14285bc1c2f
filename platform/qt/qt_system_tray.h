#pragma once
#include "platform/system_tray.h"
#include <QMenu>
#include <QSystemTrayIcon>

class QtSystemTray : public SystemTray {
    Q_OBJECT
public:
    bool isShown() const override;
    void setIcon(const QIcon &icon) override;
    void setToolTip(const QString &text) override;
    void setMenu(const QList<MenuItem> &items) override;
    void popUpMenu() override;

    void showMessage(const QString &title, const QString &text);

Q_SIGNALS:
    void messageClicked();

private:
    QSystemTrayIcon &icon(); // made when it is first used, for it has to ask the desktop
    void react(QSystemTrayIcon::ActivationReason reason);

    QMenu m_menu; // outlives the icon that shows it
    std::unique_ptr<QSystemTrayIcon> m_icon;
};
