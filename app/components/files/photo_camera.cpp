#include "components/files/photo_camera.h"
#include "components/files/image_crop.h"
#include "platform/platform_services.h"

void PhotoCamera::filmWithDefault()
{
    if (const auto &multimedia = platformServices().multimedia) filmWith(multimedia->openCamera());
    if (!m_camera)
        QMetaObject::invokeMethod(this, &PhotoCamera::failed, Qt::QueuedConnection); // when somebody listens
}

void PhotoCamera::filmWith(std::unique_ptr<Camera> camera)
{
    m_camera = std::move(camera);
    show({});
    if (!m_camera) return;
    m_mirrored = m_camera->facesUser();
    connect(m_camera.get(), &Camera::failed, this, &PhotoCamera::failed);
    connect(m_camera.get(), &Camera::filmed, this, &PhotoCamera::show);
}

void PhotoCamera::show(const QImage &picture)
{
    const bool wasFilming = filming();
    setPicture(picture);
    if (filming() != wasFilming) Q_EMIT filmingChanged();
}

QString PhotoCamera::take() const
{
    return ImageCrop::write(picture(), 95);
}
