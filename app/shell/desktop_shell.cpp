#include "shell/desktop_shell.h"
#include "core/assets.h"
#include "core/provider.h"
#include "home/discard_input.h"
#include "platform/platform_services.h"
#include <QGuiApplication>

using namespace Qt::StringLiterals;

static constexpr Provider<DesktopShell> desktopShell;

DesktopShell &DesktopShell::instance()
{
    return appContainer.read(desktopShell);
}

void DesktopShell::init()
{
    WindowControl *window = platformServices().windowControl.get();
    if (m_initialised || !window) return;
    m_initialised = true;

    window->setPreventClose(true);
    connect(window, &WindowControl::closeRequested, this, &DesktopShell::onWindowClose);

    const QIcon icon(Assets::path(u"app_icon.ico"_s));
    QGuiApplication::setWindowIcon(icon);

    SystemTray *tray = platformServices().systemTray.get();
    if (!tray) return;
    tray->setIcon(icon);
    tray->setToolTip(u"Quorvan"_s);
    tray->setMenu({{u"show_window"_s, u"Open Quorvan"_s}, {}, {u"exit_app"_s, u"Exit"_s}});
    connect(tray, &SystemTray::iconPressed, this, &DesktopShell::showWindow);
    connect(tray, &SystemTray::iconRightPressed, tray, &SystemTray::popUpMenu);
    connect(tray, &SystemTray::menuItemClicked, this, &DesktopShell::onTrayMenuItemClick);
}

void DesktopShell::showWindow()
{
    WindowControl *window = platformServices().windowControl.get();
    if (!window) return;
    window->show();
    window->focus();
}

void DesktopShell::quit()
{
    WindowControl *window = platformServices().windowControl.get();
    if (!window) return QGuiApplication::quit();
    window->setPreventClose(false);
    window->destroy();
}

// Without an icon in the tray nobody could bring a hidden window back.
void DesktopShell::onWindowClose()
{
    const SystemTray *tray = platformServices().systemTray.get();
    if (tray && tray->isShown())
        platformServices().windowControl->hide();
    else if (!m_isAsking)
        quitIfAgreed();
}

// A bill may be half written, or its save still waiting for its answer.
QCoro::Task<void> DesktopShell::quitIfAgreed()
{
    m_isAsking = true;
    const bool agreed = co_await mayLeaveBusiness();
    m_isAsking = false;
    if (agreed) quit();
}

void DesktopShell::onTrayMenuItemClick(const QString &key)
{
    if (key == "show_window"_L1) showWindow();
    if (key == "exit_app"_L1) quit();
}
