/*
 * Wires the shell to the rest of the program by handing out callbacks. Notifications, shortcuts
 * and links hang on the session, which announces when it is ready and when it ends.
 * hasNothingOpen() is passed as a function, not as a result, so its answer is that of the moment
 * when it is asked.
 */
#include "cart/scanning/bill_scanner.h"
#include "core/translation_service.h"
#include "core/unfinished_work.h"
#include "dialogs/top_sheet.h"
#include "navigation/back_step.h"
#include "navigation/newest_page.h"
#include "scanner/scan_requests.h"
#include "server/session.h"
#include "shell/main_screen/bottom_bar_state.h"
#include "shell/main_screen/dynamic_link_handler.h"
#include "shell/main_screen/root_screen.h"
#include "shell/notifications/app_shortcut_manager.h"
#include "shell/notifications/notification_service.h"

// A first screen may itself be work: the tables, the kitchen, or a home that begins with the next bill.
static bool hasNothingOpen()
{
    const RootScreen root = resolveRoot();
    const bool isWork = root == RootScreen::tables || root == RootScreen::kitchen || BillScanner::onTop();
    return !isWork && !newestPage() && !topSheet() && !UnfinishedWork::isUnsaved();
}

void setUpShell()
{
    Session::onReady([] {
        NotificationService::appTerminatedMessageHandle();
        // Translated inside the callback, so in the language of the moment when the session is
        // ready.
        AppShortcutManager::setupAppShortcuts({}, {}, qsTr("pos"), qsTr("profile"));
    });
    Session::onEnd([] { AppShortcutManager::removeAllShortcuts(); });
    BackStep::onLeave(BottomBarState::showExitSheet);
    ScanRequests::opensByItself(hasNothingOpen);
    Session::onReady(DynamicLinkHandler::initialize);
}
