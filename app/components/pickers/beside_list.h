#pragma once
#include <QQuickItem>

// Lies over the window, beneath an open list.
class BesideList : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *list MEMBER m_list REQUIRED)
public:
    using QQuickItem::QQuickItem;

    Q_INVOKABLE bool coversField(const QPointF &place) const; // which would get a press there

private:
    const QQuickItem *takerAt(const QPointF &place, const QQuickItem *within) const;

    QQuickItem *m_list = nullptr;
};
