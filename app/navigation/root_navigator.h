#pragma once
#include "core/provider.h"
#include "navigation/page_stack.h"

class RootNavigator;
inline constexpr Provider<RootNavigator> rootNavigator;

// The pages that fill the whole window: splash, login, the main screen, and what opens over it.
class RootNavigator : public PageStack {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(RootNavigator, rootNavigator)

    // Opens a page in place of everything that is open: nothing beneath it can be reached again.
    Q_INVOKABLE void replaceAll(const QString &name, const QVariantMap &properties = {});

private:
    RootNavigator() = default;
    PanelPage::Layer nextLayer() const override { return canPop() ? PanelPage::Covering : PanelPage::Base; }
};
