#include "navigation/panel_navigation_provider.h"

static constexpr double fixedDetailWidth = 380;

PanelPage *PanelNavigationProvider::masterCompanion() const
{
    const QList<PanelPage *> pages = stack();
    for (auto page = pages.rbegin(); page != pages.rend(); ++page)
        if ((*page)->masterCompanion) return (*page)->masterCompanion;
    return nullptr;
}

bool PanelNavigationProvider::back()
{
    if (!canGoBack()) return false;
    top()->close();
    return true;
}

void PanelNavigationProvider::closeModule()
{
    if (moduleRoot()) moduleRoot()->close();
}

void PanelNavigationProvider::closeAlone(OpenPage *page)
{
    if (m_roots.removeIf([page](const PanelPage *root) { return root == page; })) Q_EMIT changed();
    page->close();
}

void PanelNavigationProvider::forget(PanelPage *page)
{
    if (page->masterCompanion) std::exchange(page->masterCompanion, nullptr)->close();
    if (page == moduleRoot()) {
        if (canPop()) m_rootDetailWidth = 0;
        closeStack();
    }
    if (stack() == QList{page}) m_rootDetailWidth = 0;
    for (PanelPage *owner : stack())
        if (owner->masterCompanion == page) {
            owner->masterCompanion = nullptr;
            Q_EMIT changed();
        }
    if (m_roots.removeOne(page)) Q_EMIT changed();
    PageStack::forget(page);
}

void PanelNavigationProvider::pushToMaster(const QString &name, const QVariantMap &properties)
{
    if (moduleRoot() && moduleRoot()->name() == name) return;
    closeStack();
    forgetRootWidths();
    openRoot(name, properties);
}

void PanelNavigationProvider::setRoot(const QString &name, const QVariantMap &properties)
{
    if (!canPop() && moduleRoot() && moduleRoot()->name() == name) return moduleRoot()->openAgain();
    closeStack();
    closeRoots();
    openRoot(name, properties);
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

bool PanelNavigationProvider::hasMasterCompanion(PanelPage *page) const
{
    return stack().contains(page) && page->masterCompanion;
}

bool PanelNavigationProvider::setMasterCompanion(PanelPage *page, const QString &name,
                                                 const QVariantMap &properties)
{
    if (!stack().contains(page)) return false;
    if (page->masterCompanion) std::exchange(page->masterCompanion, nullptr)->close();
    page->masterCompanion = new PanelPage(name, properties, PanelPage::Companion, this);
    show(page->masterCompanion);
    return true;
}

void PanelNavigationProvider::openRoot(const QString &name, const QVariantMap &properties)
{
    m_roots.append(new PanelPage(name, properties, PanelPage::Root, this));
    show(m_roots.last());
}

void PanelNavigationProvider::closeRoots()
{
    while (!m_roots.isEmpty())
        m_roots.takeLast()->close();
    forgetRootWidths();
}

void PanelNavigationProvider::forgetRootWidths()
{
    m_rootMasterWidth = 0;
    m_rootDetailWidth = 0;
}
