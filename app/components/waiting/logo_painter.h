#pragma once
#include <QColor>
#include <QQuickPaintedItem>

// Paints the brand mark at a moment of its loop: t runs from 0 to 1. Its six shapes appear one after the
// other and fade out at the end. Some reach a little beyond the area of the mark, so the painter needs a
// margin around it.
class LogoPainter : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double t READ t WRITE setT NOTIFY tChanged)
    Q_PROPERTY(QColor deepBlue MEMBER m_deepBlue)  // has to be lighter on a dark ground
    Q_PROPERTY(double margin READ margin CONSTANT) // as a part of the mark's width
public:
    explicit LogoPainter(QQuickItem *parent = nullptr);

    static constexpr double margin() { return 0.1; }
    double t() const { return m_t; }
    void setT(double t);
    void paint(QPainter *painter) override;

Q_SIGNALS:
    void tChanged();

private:
    double m_t = 0;
    QColor m_deepBlue{0x02246B};
};
