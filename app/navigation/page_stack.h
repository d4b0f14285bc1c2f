#pragma once
#include "core/lists/object_list.h"
#include "navigation/panel_page.h"

// Pages lying one over the other, opened by name. Only the newest is seen.
class PageStack : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QAbstractItemModel *livePages READ livePages CONSTANT)
    Q_PROPERTY(PanelPage *current READ current NOTIFY changed)
    Q_PROPERTY(bool canPop READ canPop NOTIFY changed)
public:
    explicit PageStack(QObject *parent = nullptr);

    ObjectList *livePages() const { return m_live; } // also those that are hidden: what a view has to keep
    QList<PanelPage *> stack() const { return m_stack; }
    PanelPage *current() const { return m_stack.isEmpty() ? nullptr : m_stack.last(); }
    bool canPop() const { return !m_stack.isEmpty(); }
    Q_INVOKABLE bool holds(const QString &name) const;

    // The same page with the same arguments within 600 ms is a double click: it opens and answers nothing.
    Q_INVOKABLE Answer push(const QString &name, const QVariantMap &properties = {});
    void pop(const QVariant &result = {});          // not for a page that means itself: see ThisPage
    Q_INVOKABLE void popUntil(const QString &name); // leaves the newest page of that name on top
    Q_INVOKABLE virtual void reset();

Q_SIGNALS:
    void changed();

protected:
    virtual PanelPage::Layer nextLayer() const = 0;
    void show(PanelPage *page);           // once it is listed where it belongs
    virtual void forget(PanelPage *page); // it has closed
    void closeStack();                    // without a word, so that no page beneath is seen in between

private:
    bool isDoubleClick(const QString &name, const QVariantMap &properties) const;

    ObjectList *m_live;
    QList<PanelPage *> m_stack;
    QPointer<PanelPage> m_lastPushed;
    qint64 m_lastPushedAt = 0;
};
