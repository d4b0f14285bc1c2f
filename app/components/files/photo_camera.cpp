#include "components/files/photo_camera.h"
#include "components/files/image_crop.h"
#include "platform/platform_services.h"

PhotoCamera::PhotoCamera(QQuickItem *parent) : LivePicture(parent)
{
    if (const auto &multimedia = platformServices().multimedia) m_camera = multimedia->openCamera();
    if (!m_camera) {
        QMetaObject::invokeMethod(this, &PhotoCamera::failed, Qt::QueuedConnection); // when somebody listens
        return;
    }
    connect(m_camera.get(), &Camera::failed, this, &PhotoCamera::failed);
    connect(m_camera.get(), &Camera::filmed, this, [this](const QImage &picture) {
        m_mirrored = m_camera->facesUser();
        setPicture(picture);
        Q_EMIT filmed();
    });
}

QString PhotoCamera::take() const
{
    return ImageCrop::write(picture(), 95);
}
