#include "core/pages.h"
#include "core/translation_service.h"
#include "navigation/back_step.h"
#include "server/session.h"
#include "shell/main_screen/bottom_bar_state.h"
#include "shell/main_screen/dynamic_link_handler.h"
#include "shell/notifications/app_shortcut_manager.h"
#include "shell/notifications/notification_service.h"

using namespace Qt::StringLiterals;

// Pages that are still to be built. A real one of the same name takes the place.
static void addPlaceholders()
{
    for (const QString &name : {
         })
        Pages::addPlaceholder(name, Pages::file(u"Placeholder"_s));
}

void setUpShell()
{
    addPlaceholders();
    Session::onReady([] {
        NotificationService::appTerminatedMessageHandle();
        AppShortcutManager::setupAppShortcuts({}, {}, qsTr("pos"), qsTr("profile"));
    });
    Session::onEnd([] { AppShortcutManager::removeAllShortcuts(); });
    BackStep::onLeave(BottomBarState::showExitSheet);
    Session::onReady(DynamicLinkHandler::initialize);
}
