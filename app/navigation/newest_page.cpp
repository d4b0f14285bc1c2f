#include "navigation/newest_page.h"
#include "core/pages/this_page.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include <QQuickItem>

const OpenPage *newestPage()
{
    const bool isMainScreenCovered = rootNavigator->stack().size() > 1;
    return isMainScreenCovered ? rootNavigator->current() : panelNavProvider->top();
}

bool isOnNewestPage(const QQuickItem *item)
{
    const OpenPage *newest = newestPage();
    return item->isVisible() && (!newest || newest == ThisPage::of(item));
}
