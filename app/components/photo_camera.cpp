#include "components/photo_camera.h"
#include "components/image_crop.h"
#include "platform/platform_services.h"
#include <QPainter>

PhotoCamera::PhotoCamera(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    if (const auto &multimedia = platformServices().multimedia) m_camera = multimedia->openCamera();
    if (!m_camera) {
        QMetaObject::invokeMethod(this, &PhotoCamera::failed, Qt::QueuedConnection); // when somebody listens
        return;
    }
    connect(m_camera.get(), &Camera::failed, this, &PhotoCamera::failed);
    connect(m_camera.get(), &Camera::filmed, this, [this](const QImage &picture) {
        m_picture = picture;
        Q_EMIT filmed();
        update();
    });
}

QString PhotoCamera::take() const
{
    return ImageCrop::write(m_picture, 95);
}

void PhotoCamera::paint(QPainter *painter)
{
    if (m_picture.isNull()) return;
    QRectF place({}, QSizeF(m_picture.size()).scaled(size(), Qt::KeepAspectRatio));
    place.moveCenter(boundingRect().center());
    if (m_camera->facesUser()) {
        painter->translate(width(), 0);
        painter->scale(-1, 1);
    }
    painter->drawImage(place, m_picture);
}
