#include "navigation/nav_router.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/responsive.h"
#include "navigation/root_navigator.h"

static PageStack &pages(bool useNavigator)
{
    if (useNavigator) return appContainer.read(rootNavigator);
    return appContainer.read(panelNavProvider);
}

Answer NavRouter::push(bool useNavigator, const QString &name, const QVariantMap &properties)
{
    return pages(useNavigator).push(name, properties);
}

void NavRouter::popUntil(bool useNavigator, const QString &name)
{
    pages(useNavigator).popUntil(name);
}

Answer NavRouter::pushAdaptive(const QString &name, const QVariantMap &properties)
{
    if (responsive->isMobile()) return panelNavProvider->push(name, properties);
    panelNavProvider->pushToMaster(name, properties);
    const Answer atOnce;
    atOnce.give();
    return atOnce;
}
