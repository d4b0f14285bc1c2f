#include "platform/qt/multimedia/qt_camera.h"
#include <QVideoFrame>

// Enough to aim by. Each picture costs an old computer a few milliseconds.
static constexpr int MillisecondsBetweenPictures = 60;

// The finest picture that is still quick to read.
static QCameraFormat bestFormat(const QCameraDevice &device)
{
    QCameraFormat best;
    for (const QCameraFormat &format : device.videoFormats()) {
        const QSize size = format.resolution();
        if (size.width() > 1280 || size.height() > 960 || format.maxFrameRate() < 15) continue;
        if (size.width() > best.resolution().width()) best = format;
    }
    return best;
}

QtCamera::QtCamera(const QCameraDevice &device) : m_camera(device)
{
    if (const QCameraFormat format = bestFormat(device); !format.isNull()) m_camera.setCameraFormat(format);
    m_session.setCamera(&m_camera);
    m_session.setVideoSink(&m_sink);
    connect(&m_sink, &QVideoSink::videoFrameChanged, this, &QtCamera::take);
    connect(&m_camera, &QCamera::errorOccurred, this, &Camera::failed);
    m_camera.start();
}

void QtCamera::take()
{
    if (m_sinceLast.isValid() && m_sinceLast.elapsed() < MillisecondsBetweenPictures) return;
    m_sinceLast.start();
    // The newest one, should several have come at once.
    if (const QImage picture = m_sink.videoFrame().toImage(); !picture.isNull()) Q_EMIT filmed(picture);
}
