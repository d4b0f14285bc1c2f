#include "platform/qt/multimedia/qt_video_player.h"
#include <QElapsedTimer>
#include <QUrl>

using namespace std::chrono_literals;

// Not every file that gives no picture is reported.
static constexpr auto TimeToFirstPicture = 20s;

QtVideoPlayer::QtVideoPlayer(const QString &file)
{
    m_firstPicture.setSingleShot(true);
    m_nextPicture.setSingleShot(true);
    connect(&m_firstPicture, &QTimer::timeout, this, [this] { Q_EMIT failed(QStringLiteral("no picture")); });
    connect(&m_nextPicture, &QTimer::timeout, this, &QtVideoPlayer::take);
    connect(&m_frame, &NewestFrame::changed, this, [this] {
        if (!m_nextPicture.isActive()) m_nextPicture.start(int(m_rest.remainingTime()));
    });
    connect(&m_output, &QAudioOutput::mutedChanged, this, &VideoPlayer::changed);
    connect(&m_player, &QMediaPlayer::playbackStateChanged, this, &VideoPlayer::changed);
    connect(&m_player, &QMediaPlayer::positionChanged, this, &VideoPlayer::changed);
    connect(&m_player, &QMediaPlayer::durationChanged, this, &VideoPlayer::changed);
    connect(&m_player, &QMediaPlayer::seekableChanged, this, &VideoPlayer::changed);
    // Queued: some errors come before anybody listens, and who hears of one may let the player go.
    connect(
        &m_player, &QMediaPlayer::errorOccurred, this,
        [this](QMediaPlayer::Error, const QString &reason) { Q_EMIT failed(reason); }, Qt::QueuedConnection);

    m_player.setAudioOutput(&m_output);
    m_player.setVideoSink(m_frame.sink());
    m_player.setSource(QUrl::fromLocalFile(file));
    m_firstPicture.start(TimeToFirstPicture);
}

// The player still signals while it goes, when the timers are gone already.
QtVideoPlayer::~QtVideoPlayer()
{
    m_frame.disconnect(this);
    m_player.disconnect(this);
}

void QtVideoPlayer::seek(int position)
{
    if (m_player.playbackState() == QMediaPlayer::StoppedState) m_player.pause(); // or it shows nothing
    m_player.setPosition(position);
}

void QtVideoPlayer::take()
{
    QElapsedTimer time;
    time.start();
    const QImage picture = m_frame.get().toImage(); // the newest one, should several have come
    m_rest.setRemainingTime(2 * time.elapsed());
    if (picture.isNull()) return;
    m_firstPicture.stop();
    Q_EMIT pictured(picture);
}
