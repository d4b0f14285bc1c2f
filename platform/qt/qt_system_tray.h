#pragma once
#include "platform/system_tray.h"
#include <QMenu>
#include <QSystemTrayIcon>

class QtSystemTray : public SystemTray {
    Q_OBJECT
public:
    QtSystemTray();

    bool isShown() const override;
    void setIcon(const QIcon &icon) override;
    void setToolTip(const QString &text) override;
    void setMenu(const QList<MenuItem> &items) override;
    void popUpMenu() override;

    void showMessage(const QString &title, const QString &text);

Q_SIGNALS:
    void messageClicked();

private:
    void react(QSystemTrayIcon::ActivationReason reason);

    QMenu m_menu; // outlives the icon that shows it
    QSystemTrayIcon m_icon;
};
