#pragma once
#include "core/provider.h"
#include "navigation/page_stack.h"

class PanelNavigationProvider;
inline constexpr Provider<PanelNavigationProvider> panelNavProvider;

// The pages of the main screen. Below the stack lies, if any, a module root, which stands in for the main
// screen's own root; a newer module root covers the older one and gives it back when it is closed.
class PanelNavigationProvider : public PageStack {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(PanelPage *moduleRoot READ moduleRoot NOTIFY changed)
    Q_PROPERTY(PanelPage *masterCompanion READ masterCompanion NOTIFY changed)
    Q_PROPERTY(PanelPage *top READ top NOTIFY changed)
    Q_PROPERTY(bool canGoBack READ canGoBack NOTIFY changed)
    Q_PROPERTY(double masterPaneWidth READ masterPaneWidth WRITE setMasterPaneWidth NOTIFY changed)
    Q_PROPERTY(double detailPaneFixedWidth READ detailPaneFixedWidth NOTIFY changed)
public:
    QUORVAN_PROVIDED(PanelNavigationProvider, panelNavProvider)

    PanelPage *moduleRoot() const { return m_roots.isEmpty() ? nullptr : m_roots.last(); }
    PanelPage *masterCompanion() const; // of the newest page that has one
    PanelPage *top() const { return canPop() ? current() : moduleRoot(); }
    bool canGoBack() const { return top(); }

    bool back(); // closes the top; false: there was nothing to close
    Q_INVOKABLE void closeModule();
    void closeAlone(OpenPage *page); // a root, too: the pages over it stay
    Q_INVOKABLE void pushToMaster(const QString &name, const QVariantMap &properties = {});
    Q_INVOKABLE void setRoot(const QString &name, const QVariantMap &properties = {});
    void reset() override;

    // Widths belong to the newest page, or to the root while no page is open. 0: the layout decides.
    double masterPaneWidth() const;
    void setMasterPaneWidth(double width);
    double detailPaneFixedWidth() const;
    Q_INVOKABLE void setDetailPaneFixedWidth();

    // For a page that arranges its own surroundings: see PanelPageScope.page. False: that page is not open.
    Q_INVOKABLE bool setDetailWidthFor(PanelPage *page);
    Q_INVOKABLE bool hasMasterCompanion(PanelPage *page) const;
    Q_INVOKABLE bool setMasterCompanion(PanelPage *page, const QString &name,
                                        const QVariantMap &properties = {});

private:
    PanelNavigationProvider() = default;
    PanelPage::Layer nextLayer() const override { return PanelPage::Stacked; }
    void forget(PanelPage *page) override;
    void openRoot(const QString &name, const QVariantMap &properties);
    void closeRoots();
    void forgetRootWidths();

    QList<PanelPage *> m_roots; // all but the last are covered
    double m_rootMasterWidth = 0;
    double m_rootDetailWidth = 0;
};
