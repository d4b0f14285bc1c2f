#pragma once
#include "core/pages/this_page.h"
#include "navigation/panel_page.h"

// PanelPageScope.page is ThisPage.page where that is not a sheet, and null there.
class PanelPageScope : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Use it as an attached property.")
    QML_ATTACHED(PanelPageScope)
    Q_PROPERTY(PanelPage *page READ page CONSTANT)
    Q_PROPERTY(bool pushed READ pushed CONSTANT)
public:
    using QObject::QObject;
    static PanelPageScope *qmlAttachedProperties(QObject *item) { return new PanelPageScope(item); }

    PanelPage *page() const { return qobject_cast<PanelPage *>(ThisPage::of(parent())); }
    bool pushed() const { return page() && page()->pushed(); }
};
