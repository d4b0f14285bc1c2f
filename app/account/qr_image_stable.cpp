#include "account/qr_image_stable.h"
#include <QPainter>

void QrImageStable::setCode(const QString &code)
{
    m_code = code;
    m_picture = QImage::fromData(QByteArray::fromBase64(code.section(u',', -1).toLatin1()));
    Q_EMIT changed();
    update();
}

void QrImageStable::paint(QPainter *painter)
{
    painter->setRenderHint(QPainter::SmoothPixmapTransform);
    painter->drawImage(boundingRect(), m_picture);
}
