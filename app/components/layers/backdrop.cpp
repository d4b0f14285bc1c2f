#include "components/layers/backdrop.h"
#include <QPainter>

void Backdrop::take(QQuickWindow *shown)
{
    m_small = shown->grabWindow().scaled(shown->size() / 16, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    update();
}

void Backdrop::paint(QPainter *painter)
{
    painter->setRenderHint(QPainter::SmoothPixmapTransform);
    painter->drawImage(boundingRect(), m_small);
}
