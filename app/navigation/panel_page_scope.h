#pragma once
#include "navigation/panel_page.h"

// Tells whatever lies in a page which page that is: PanelPageScope.pushed, PanelPageScope.page. The view that
// shows the page sets it.
class PanelPageScope : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Use it as an attached property.")
    QML_ATTACHED(PanelPageScope)
    Q_PROPERTY(PanelPage *page READ page WRITE setPage NOTIFY pageChanged)
    Q_PROPERTY(bool pushed READ pushed NOTIFY pageChanged)
public:
    using QObject::QObject;
    static PanelPageScope *qmlAttachedProperties(QObject *item) { return new PanelPageScope(item); }

    PanelPage *page() const;
    void setPage(PanelPage *page);
    bool pushed() const { return page() && page()->pushed(); }

Q_SIGNALS:
    void pageChanged();

private:
    QPointer<PanelPage> m_page;
};
