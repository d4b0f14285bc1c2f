#pragma once
#include <QColor>
#include <QQuickPaintedItem>

// Three quarters of a circle or another share of it, begun at `turn` of a full one.
class SpinnerArc : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QColor color MEMBER m_colour NOTIFY changed)
    Q_PROPERTY(qreal turn MEMBER m_turn NOTIFY changed)
    Q_PROPERTY(qreal share MEMBER m_share NOTIFY changed)
public:
    explicit SpinnerArc(QQuickItem *parent = nullptr);
    void paint(QPainter *painter) override;

Q_SIGNALS:
    void changed();

private:
    QColor m_colour;
    qreal m_turn = 0;
    qreal m_share = 0.75;
};
