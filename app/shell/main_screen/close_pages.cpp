#include "shell/main_screen/close_pages.h"
#include "navigation/panel_navigation_provider.h"

// The window's first page holds the main screen.
static bool isMainScreen(const OpenPage *page)
{
    const auto *placed = qobject_cast<const PanelPage *>(page);
    return placed && (placed->layer() == PanelPage::Base || placed->layer() == PanelPage::Home);
}

void closePages(const std::function<bool(const OpenPage *)> &isMeant)
{
    for (OpenPage *page : OpenPage::all())
        if (page->isOpen() && !isMainScreen(page) && isMeant(page)) panelNavProvider->closeAlone(page);
}
