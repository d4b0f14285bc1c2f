#include "components/back_step.h"
#include "server/session.h"
#include "shell/main_screen/bottom_bar_state.h"
#include "shell/main_screen/dynamic_link_handler.h"

void setUpShell()
{
    BackStep::onLeave(BottomBarState::showExitSheet);
    Session::onReady(DynamicLinkHandler::initialize);
}
