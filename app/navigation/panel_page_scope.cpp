#include "navigation/panel_page_scope.h"
#include "core/enclosing.h"

PanelPage *PanelPageScope::page() const
{
    return enclosing<PanelPageScope, PanelPageScope>(parent(),
                                                     [](const auto &scope) { return scope.m_page.get(); });
}

void PanelPageScope::setPage(PanelPage *page)
{
    m_page = page;
    Q_EMIT pageChanged();
}
