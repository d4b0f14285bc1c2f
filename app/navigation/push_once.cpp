#include "navigation/push_once.h"
#include "navigation/panel_navigation_provider.h"

void pushOnce(const QString &name, const QVariantMap &properties,
              const std::function<bool(const QVariantMap &)> &isTheSame)
{
    for (PanelPage *page : panelNavProvider->stack()) {
        if (page->name() != name || !isTheSame(page->properties())) continue;
        if (page == panelNavProvider->current()) return;
        page->close();
    }
    panelNavProvider->push(name, properties);
}
