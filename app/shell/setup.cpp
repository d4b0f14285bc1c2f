#include "core/translation_service.h"
#include "navigation/back_step.h"
#include "server/session.h"
#include "shell/main_screen/bottom_bar_state.h"
#include "shell/main_screen/dynamic_link_handler.h"
#include "shell/notifications/app_shortcut_manager.h"
#include "shell/notifications/notification_service.h"

void setUpShell()
{
    Session::onReady([] {
        NotificationService::appTerminatedMessageHandle();
        AppShortcutManager::setupAppShortcuts({}, {}, qsTr("pos"), qsTr("profile"));
    });
    Session::onEnd([] { AppShortcutManager::removeAllShortcuts(); });
    BackStep::onLeave(BottomBarState::showExitSheet);
    Session::onReady(DynamicLinkHandler::initialize);
}
