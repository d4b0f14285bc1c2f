#include "platform/qt/multimedia/qt_camera.h"
#include <QVideoFrame>

using namespace std::chrono_literals;

// Enough to aim by.
static constexpr qint64 MillisecondsBetweenPictures = 60;
static constexpr qint64 LongestRest = 500;
static constexpr int WidestPicture = 1280;

// Some cameras take long to start.
static constexpr auto TimeToFilm = 10s;

// Qt also lists those that it can't ask for, such as H.264.
static QList<QCameraFormat> formatsOf(const QCameraDevice &device)
{
    QList<QCameraFormat> formats = device.videoFormats();
    formats.removeIf([](const QCameraFormat &format) {
        return format.pixelFormat() == QVideoFrameFormat::Format_Invalid;
    });
    return formats;
}

// The finest picture that an old computer still handles quickly.
static QCameraFormat smallFormat(const QCameraDevice &device)
{
    QCameraFormat best;
    for (const QCameraFormat &format : formatsOf(device)) {
        const QSize size = format.resolution();
        if (size.width() > 960 || size.height() > 720 || format.maxFrameRate() < 15) continue;
        if (size.width() > best.resolution().width()) best = format;
    }
    return best;
}

// The largest, and of those the most fluent. For a lens that faces the front, 720 lines are enough.
static QCameraFormat fullFormat(const QCameraDevice &device)
{
    const auto rank = [](const QCameraFormat &format) {
        return std::pair(format.resolution().width() * format.resolution().height(), format.maxFrameRate());
    };
    QCameraFormat best;
    for (const QCameraFormat &format : formatsOf(device)) {
        if (device.position() == QCameraDevice::FrontFace && format.resolution().height() > 720) continue;
        if (best.isNull() || rank(format) > rank(best)) best = format;
    }
    return best;
}

static QImage preview(const QVideoFrame &frame)
{
    const QImage picture = frame.toImage();
    return picture.width() > WidestPicture ? picture.scaledToWidth(WidestPicture) : picture;
}

QtCamera::QtCamera(const QCameraDevice &device, Size size)
{
    m_camera.setCameraDevice(device);
    const QCameraFormat format = size == Full ? fullFormat(device) : smallFormat(device);
    if (!format.isNull()) m_camera.setCameraFormat(format);
    m_parts->session.setVideoSink(&m_sink);
    if (size == Full) {
        m_converter.setMaxThreadCount(1);
        m_parts->recorder.reset(m_recorder = new QtRecorder(m_parts->session));
        connect(m_recorder, &QtRecorder::started, this, &Camera::recordingStarted);
        connect(m_recorder, &QtRecorder::ended, this, &Camera::recordingEnded);
    }
    m_parts->session.setCamera(&m_camera);
    // Queued: where a listener takes longer than 300 ms, GStreamer stops filming for good.
    connect(&m_sink, &QVideoSink::videoFrameChanged, this, &QtCamera::take, Qt::QueuedConnection);
    connect(&m_camera, &QCamera::errorOccurred, this, &Camera::failed);
    // Not every camera that is unplugged, or that another program has, is reported.
    m_silence.setSingleShot(true);
    connect(&m_silence, &QTimer::timeout, this, &Camera::failed);
    m_silence.start(TimeToFilm);
    m_camera.start();
}

QtCamera::~QtCamera()
{
    m_converter.waitForDone();
    if (!m_recorder) return;
    m_recorder->disconnect(this);
    m_recorder->deleteWhenStopped(m_parts.release());
}

void QtCamera::take()
{
    m_silence.start();
    if (!m_rest.hasExpired()) return;
    m_rest = QDeadlineTimer::Forever;
    m_conversion.start();
    const QVideoFrame frame = m_sink.videoFrame(); // the newest one, should several have come at once
    if (!m_recorder) return show(preview(frame));
    // At full size it would hold up the window, and with that the camera.
    m_converter.start([this, frame] {
        QMetaObject::invokeMethod(this, [this, picture = preview(frame)] { show(picture); });
    });
}

void QtCamera::show(const QImage &picture)
{
    m_rest.setRemainingTime(std::clamp(4 * m_conversion.elapsed(), MillisecondsBetweenPictures, LongestRest));
    if (!picture.isNull()) Q_EMIT filmed(picture);
}

void QtCamera::startRecording(const QString &file)
{
    if (m_recorder) m_recorder->start(file);
}

void QtCamera::stopRecording()
{
    if (m_recorder) m_recorder->stop();
}
