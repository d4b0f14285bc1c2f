#include "platform/qt/multimedia/qt_camera.h"
#include <QElapsedTimer>
#include <QVideoFrame>

using namespace std::chrono_literals;

// Enough to aim by.
static constexpr qint64 MillisecondsBetweenPictures = 60;

// Some cameras take long to start.
static constexpr auto TimeToFilm = 10s;

// The finest picture that an old computer still handles quickly.
static QCameraFormat bestFormat(const QCameraDevice &device)
{
    QCameraFormat best;
    for (const QCameraFormat &format : device.videoFormats()) {
        const QSize size = format.resolution();
        if (size.width() > 960 || size.height() > 720 || format.maxFrameRate() < 15) continue;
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
    // Not every camera that is unplugged, or that another program has, is reported.
    m_silence.setSingleShot(true);
    connect(&m_silence, &QTimer::timeout, this, &Camera::failed);
    m_silence.start(TimeToFilm);
    m_camera.start();
}

void QtCamera::take()
{
    m_silence.start();
    if (!m_rest.hasExpired()) return;
    QElapsedTimer time;
    time.start();
    const QImage picture = m_sink.videoFrame().toImage(); // the newest one, should several have come at once
    m_rest.setRemainingTime(std::max(MillisecondsBetweenPictures, 4 * time.elapsed()));
    if (!picture.isNull()) Q_EMIT filmed(picture);
}
