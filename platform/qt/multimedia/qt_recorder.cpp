#include "platform/qt/multimedia/qt_recorder.h"
#include "platform/qt/multimedia/gstreamer_aid.h"
#include <QFile>
#include <QMediaFormat>
#include <QUrl>
#include <QVideoSink>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

// A recorder whose camera is gone may never start or finish.
static constexpr auto TimeToAnswer = 60s;

// Left to itself, the recorder may choose a format that it can't write.
static std::optional<QMediaFormat> writableFormat()
{
    for (const auto &[container, codec] : {std::pair(QMediaFormat::WebM, QMediaFormat::VideoCodec::VP8),
                                           std::pair(QMediaFormat::MPEG4, QMediaFormat::VideoCodec::H264)}) {
        QMediaFormat format(container);
        if (!format.supportedVideoCodecs(QMediaFormat::Encode).contains(codec)) continue;
        format.setVideoCodec(codec);
        return format;
    }
    return std::nullopt;
}

QString QtRecorder::suffix()
{
    const std::optional<QMediaFormat> format = writableFormat();
    if (!format) return {};
    return format->fileFormat() == QMediaFormat::WebM ? u"webm"_s : u"mp4"_s;
}

QtRecorder::QtRecorder(QMediaCaptureSession &session)
{
    m_patience.setSingleShot(true);
    connect(&m_patience, &QTimer::timeout, this, [this] { end(u"no answer"_s); });
    connect(&m_recorder, &QMediaRecorder::errorOccurred, this, [this](int code, const QString &description) {
        end(description.isEmpty() ? QString::number(code) : description);
    });
    connect(&m_recorder, &QMediaRecorder::recorderStateChanged, this, &QtRecorder::follow,
            Qt::QueuedConnection);
    connect(session.videoSink(), &QVideoSink::videoFrameChanged, this,
            [this] { m_frames += !m_patience.isActive(); });
    session.setAudioInput(&m_microphone);
    session.setRecorder(&m_recorder);
}

// The recorder still signals while it goes, when the timer is gone already.
QtRecorder::~QtRecorder()
{
    m_recorder.disconnect(this);
}

void QtRecorder::start(const QString &file)
{
    m_isRunning = true;
    m_frames = 0;
    // A recorder that finds this out by itself takes the camera's picture along.
    if (QFile trial(file); !trial.open(QIODevice::WriteOnly)) return end(trial.errorString());
    m_recorder.setMediaFormat(writableFormat().value_or(QMediaFormat()));
    m_recorder.setOutputLocation(QUrl::fromLocalFile(file));
    m_patience.start(TimeToAnswer);
    gstreamerAid::dropInput(true);
    m_recorder.record();
    gstreamerAid::dropInput(false);
}

void QtRecorder::stop()
{
    if (!m_isRunning) return;
    m_patience.start(TimeToAnswer);
    m_recorder.stop();
}

void QtRecorder::deleteWhenStopped(QObject *owner)
{
    if (m_recorder.recorderState() == QMediaRecorder::StoppedState) return delete owner;
    connect(&m_recorder, &QMediaRecorder::recorderStateChanged, owner, &QObject::deleteLater);
    m_recorder.stop();
}

void QtRecorder::follow(QMediaRecorder::RecorderState state)
{
    // Without pictures the file still has a header. The first one may be from before the start.
    if (state == QMediaRecorder::StoppedState) return end(m_frames > 1 ? QString() : u"no picture"_s);
    if (!m_isRunning) return;
    m_patience.stop();
    Q_EMIT started();
}

void QtRecorder::end(const QString &error)
{
    if (!std::exchange(m_isRunning, false)) return;
    m_patience.stop();
    Q_EMIT ended(error);
}
