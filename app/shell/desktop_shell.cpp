/*
 * Decides what becomes of the program when its window is closed, its tray icon is used or a newer
 * copy wants its place. Closing hides the window or goes to leave(), and leave() and giveWay()
 * both pass through quitIfAgreed(), which calls quit() if nothing is unfinished or the user
 * agrees. init() connects the signals and has to run first; window control and tray may each be
 * absent.
 */
#include "shell/desktop_shell.h"
#include "core/assets.h"
#include "core/pages/errand.h"
#include "core/provider.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"
#include "navigation/discard_question.h"
#include "platform/platform_services.h"
#include "signin/arrival.h"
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
    // A call that finds no window leaves the flag down, so a later one can still do the work.
    // After that, a second run would connect each signal twice.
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
    // The texts are translated when the menu is set, so a change of language sets it anew. The
    // keys stay, and onTrayMenuItemClick() goes by them.
    const auto setMenu = [tray] {
        tray->setMenu({{u"show_window"_s, qsTr("openquorvan")}, {}, {u"exit_app"_s, qsTr("exit")}});
    };
    setMenu();
    connect(&appContainer.read(translationProvider), &TranslationProvider::changed, tray, setMenu);
    connect(tray, &SystemTray::iconPressed, this, &DesktopShell::showWindow);
    connect(tray, &SystemTray::iconRightPressed, tray, &SystemTray::popUpMenu);
    connect(tray, &SystemTray::menuItemClicked, this, &DesktopShell::onTrayMenuItemClick);
}

void DesktopShell::leave()
{
    quitIfAgreed(qsTr("exitapp"), qsTr("exit"));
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

QCoro::Task<bool> DesktopShell::giveWay(QObject *newer)
{
    return quitIfAgreed(qsTr("newerstarted"), qsTr("opennewer"), newer);
}

// Without an icon in the tray nobody could bring a hidden window back, and a version that may no longer be
// used would only be in the way of the next.
void DesktopShell::onWindowClose()
{
    const SystemTray *tray = platformServices().systemTray.get();
    if (tray && tray->isShown() && !Arrival::isAtUpdate())
        platformServices().windowControl->hide();
    else
        leave();
}

// Asks only if something would be lost, and one question at a time: its answer holds for all who asked.
QCoro::Task<bool> DesktopShell::quitIfAgreed(QString title, QString confirm, QObject *newer)
{
    if (UnfinishedWork::exists()) {
        showWindow();
        Errand::begin();
        // If leave() is still asking when giveWay() comes, both wait for the one open question,
        // which keeps its first title. Only an answered question is replaced.
        if (!m_question || m_question->isGiven())
            m_question = dialogs::answerTo(
                warningOfLoss({.title = title, .confirm = confirm, .suggestsCancel = true, .about = newer}));
        // A copy, since m_question may hold a later question by the time this one resumes.
        const Answer question = *m_question;
        if (!(co_await question).toBool()) co_return false;
    }
    quit();
    co_return true;
}

void DesktopShell::onTrayMenuItemClick(const QString &key)
{
    if (key == "show_window"_L1) showWindow();
    if (key == "exit_app"_L1) leave();
}
