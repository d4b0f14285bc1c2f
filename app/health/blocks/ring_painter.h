#pragma once
#include <QColor>
#include <QQuickPaintedItem>

// A ring that fills clockwise from the top.
class RingPainter : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(qreal progress MEMBER m_progress NOTIFY changed) // 1 and more is the whole ring
    Q_PROPERTY(QColor color MEMBER m_color NOTIFY changed)
    Q_PROPERTY(QColor trackColor MEMBER m_trackColor NOTIFY changed)
public:
    explicit RingPainter(QQuickItem *parent = nullptr);
    void paint(QPainter *painter) override;

Q_SIGNALS:
    void changed();

private:
    qreal m_progress = 0;
    QColor m_color;
    QColor m_trackColor;
};
