#include "navigation/panel_navigation_provider.h"

static constexpr double fixedDetailWidth = 380;

PanelPage *PanelNavigationProvider::masterCompanion() const
{
    const QList<PanelPage *> pages = stack();
    for (auto page = pages.rbegin(); page != pages.rend(); ++page)
        if ((*page)->masterCompanion) return (*page)->masterCompanion;
    return nullptr;
}

void PanelNavigationProvider::pop(const QVariant &result)
{
    if (stack().size() == 1) m_rootDetailWidth = 0;
    PageStack::pop(result);
}

bool PanelNavigationProvider::back()
{
    if (!canGoBack()) return false;
    if (canPop())
        pop();
    else
        closeModule();
    return true;
}

void PanelNavigationProvider::closeModule()
{
    if (!moduleRoot()) return;
    while (canPop())
        pop();
    close(m_roots.takeLast());
    Q_EMIT changed();
}

void PanelNavigationProvider::pushToMaster(const QString &name, const QVariantMap &properties)
{
    if (moduleRoot() && moduleRoot()->name() == name) return;
    closeStack();
    forgetRootWidths();
    m_roots.append(open(name, properties, PanelPage::Root));
    Q_EMIT changed();
}

void PanelNavigationProvider::setRoot(const QString &name, const QVariantMap &properties)
{
    if (!canPop() && moduleRoot() && moduleRoot()->name() == name) return;
    closeStack();
    closeRoots();
    m_roots.append(open(name, properties, PanelPage::Root));
    Q_EMIT changed();
}

void PanelNavigationProvider::reset()
{
    closeRoots();
    PageStack::reset();
}

double PanelNavigationProvider::masterPaneWidth() const
{
    return canPop() ? current()->masterWidth : m_rootMasterWidth;
}

void PanelNavigationProvider::setMasterPaneWidth(double width)
{
    (canPop() ? current()->masterWidth : m_rootMasterWidth) = width;
    Q_EMIT changed();
}

double PanelNavigationProvider::detailPaneFixedWidth() const
{
    return canPop() ? current()->detailWidth : m_rootDetailWidth;
}

void PanelNavigationProvider::setDetailPaneFixedWidth()
{
    (canPop() ? current()->detailWidth : m_rootDetailWidth) = fixedDetailWidth;
    Q_EMIT changed();
}

bool PanelNavigationProvider::setDetailWidthFor(PanelPage *page)
{
    if (!stack().contains(page)) return false;
    page->detailWidth = fixedDetailWidth;
    Q_EMIT changed();
    return true;
}

bool PanelNavigationProvider::setMasterCompanion(PanelPage *page, const QString &name,
                                                 const QVariantMap &properties)
{
    if (!stack().contains(page)) return false;
    if (page->masterCompanion) close(page->masterCompanion);
    page->masterCompanion = open(name, properties, PanelPage::Companion);
    Q_EMIT changed();
    return true;
}

void PanelNavigationProvider::closeRoots()
{
    while (!m_roots.isEmpty())
        close(m_roots.takeLast());
    forgetRootWidths();
}

void PanelNavigationProvider::forgetRootWidths()
{
    m_rootMasterWidth = 0;
    m_rootDetailWidth = 0;
}
