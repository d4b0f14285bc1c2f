#pragma once
#include <QImage>
#include <QQuickPaintedItem>
#include <QQuickWindow>

// What the window showed at one moment, blurred. Cheap on every computer: a small picture, enlarged.
class Backdrop : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
public:
    using QQuickPaintedItem::QQuickPaintedItem;

    Q_INVOKABLE void take(QQuickWindow *shown);
    void paint(QPainter *painter) override;

private:
    QImage m_small;
};
