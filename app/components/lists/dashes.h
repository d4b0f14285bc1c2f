#pragma once
#include <QColor>
#include <QQuickPaintedItem>

// A dashed line between the rows of a list.
class DotedDivider : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QColor color MEMBER m_colour NOTIFY lookChanged)
    Q_PROPERTY(qreal leftPadding MEMBER m_left NOTIFY lookChanged)
    Q_PROPERTY(qreal rightPadding MEMBER m_right NOTIFY lookChanged)
public:
    explicit DotedDivider(QQuickItem *parent = nullptr);
    void paint(QPainter *painter) override;

Q_SIGNALS:
    void lookChanged();

private:
    QColor m_colour; // none: the theme's
    qreal m_left = 70;
    qreal m_right = 0;
};

// A dashed outline. The dashes are spread evenly over each side, with half a dash on either side of a corner.
class DashedBorder : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QColor color MEMBER m_colour NOTIFY lookChanged)
    Q_PROPERTY(qreal strokeWidth MEMBER m_strokeWidth NOTIFY lookChanged)
    Q_PROPERTY(qreal dashLength MEMBER m_dash NOTIFY lookChanged)
    Q_PROPERTY(qreal gap MEMBER m_gap NOTIFY lookChanged) // the least; what is left over widens the gaps
    Q_PROPERTY(qreal radius MEMBER m_radius NOTIFY lookChanged)
public:
    explicit DashedBorder(QQuickItem *parent = nullptr);
    void paint(QPainter *painter) override;

    static qreal evenGap(qreal side, qreal dash, qreal leastGap); // infinite: only the first half dash fits

Q_SIGNALS:
    void lookChanged();

private:
    QColor m_colour; // none: the theme's
    qreal m_strokeWidth = 1;
    qreal m_dash = 5;
    qreal m_gap = 5;
    qreal m_radius = 0;
};
