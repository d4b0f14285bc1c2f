#include "catalogue/labels/label_picture.h"
#include "catalogue/labels/label_painter.h"
#include <QPainter>

LabelPicture::LabelPicture(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    setAntialiasing(true);
    connect(this, &LabelPicture::changed, this, [this] { update(); });
}

void LabelPicture::paint(QPainter *painter)
{
    const double scale = width() / m_roll.dots().width();
    painter->scale(scale, scale);
    labelPainter::paint(*painter, m_label, m_roll);
}
