#include "components/buttons/back_step.h"
#include "core/pref_utils.h"
#include "navigation/panel_navigation_provider.h"

static std::function<void()> offerToLeave = [] {};
static std::function<bool()> noBusiness = [] { return false; };

static bool introLocked()
{
    const PanelPage *page =
        panelNavProvider->canPop() ? panelNavProvider->current() : panelNavProvider->moduleRoot();
    return page && page->name() == QStringLiteral("InvoiceIntroScreen") && !PrefUtils::getType() &&
           noBusiness();
}

void BackStep::go()
{
    if (!back()) offerToLeave();
}

bool BackStep::back()
{
    return !introLocked() && panelNavProvider->back();
}

void BackStep::onLeave(std::function<void()> offer)
{
    offerToLeave = std::move(offer);
}

void BackStep::hasNoBusiness(std::function<bool()> answer)
{
    noBusiness = std::move(answer);
}
