/*
 * Turns presses and clicks into one captured item, with m_phase deciding what is allowed next. A
 * photo goes from Photographing to Done. A video goes through Starting, Recording and Finishing,
 * and the camera's own signals, not the calls to it, mark its beginning and its end. A failure
 * leads back to Idle, where the next attempt can start. Phases change through enter(), which keeps
 * the countdown, the unsaved mark and the properties in step.
 */
#include "media/camera/shutter.h"
#include "components/files/image_crop.h"
#include "components/files/new_files.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "media/viewer/video_picture.h"
#include <QCoroFuture>
#include <QFileInfo>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static constexpr auto LongPress = 500ms;

Shutter::Shutter(QObject *parent) : QObject(parent)
{
    m_longPress.setSingleShot(true);
    connect(&m_longPress, &QTimer::timeout, this, &Shutter::startVideoRecording);
    connect(&m_timeLeft, &Countdown::changed, this, [this] {
        Q_EMIT ticked();
        if (m_timeLeft.secondsLeft() == 0) stopVideoRecording();
    });
}

Shutter::~Shutter()
{
    if (!m_video.isEmpty()) QFile::remove(m_video);
}

void Shutter::setCamera(Camera *camera)
{
    m_camera = camera;
    // A press that began under the old camera must not start a video with the new one.
    m_longPress.stop();
    if (camera) {
        m_canRecord = !camera->videoSuffix().isEmpty();
        connect(camera, &Camera::recordingStarted, this, &Shutter::followRecording);
        connect(camera, &Camera::recordingEnded, this, &Shutter::takeVideo);
    }
    Q_EMIT changed();
}

QString Shutter::recordTime() const
{
    return VideoPicture::durationText(1000 * recordSeconds());
}

void Shutter::press()
{
    m_isHeld = true;
    m_wasLongPress = false;
    if (isReady() && m_canRecord) m_longPress.start(LongPress);
}

void Shutter::release()
{
    m_isHeld = false;
    m_longPress.stop();
    stopVideoRecording();
}

void Shutter::click()
{
    // The exchange uses up the mark, so a long press swallows one click and the next one takes a
    // photo again.
    if (!std::exchange(m_wasLongPress, false) && isReady()) takePicture();
}

QCoro::Task<void> Shutter::takePicture()
{
    enter(Photographing);
    Q_EMIT photographed();
    const QPointer self = this;
    // The photo is fetched here, before the coroutine suspends, and only the writing goes to
    // another thread. The shutter may be gone when that ends, so self is tested before a member is
    // touched.
    const QString file = co_await QtConcurrent::run(ImageCrop::write, m_camera->photo(), 95);
    if (self) file.isEmpty() ? giveUp(qsTr("photofailed")) : handOver(MediaItem::image(file));
}

void Shutter::startVideoRecording()
{
    if (!isReady()) return;
    m_wasLongPress = true;
    m_video = NewFiles::temporary(u"video"_s, m_camera->videoSuffix());
    if (m_video.isEmpty()) return giveUp(qsTr("videonotsaved"));
    enter(Starting);
    m_camera->startRecording(m_video);
}

void Shutter::followRecording()
{
    if (m_phase != Starting) return;
    // Set before the phase changes, since recordSeconds() reads the countdown as soon as the phase
    // is Recording: 290 seconds left of 300 show as 10.
    m_timeLeft.start(maxRecordSeconds);
    enter(Recording);
    // If the button was let go during Starting, release() could stop nothing yet, so the stop is
    // made up for here.
    if (!m_isHeld) stopVideoRecording();
}

void Shutter::stopVideoRecording()
{
    if (!isRecording() || !m_camera) return;
    enter(Finishing);
    m_camera->stopRecording();
}

void Shutter::takeVideo(const QString &error)
{
    // Taking the name out of m_video keeps the destructor from deleting a file that now belongs to
    // the receiver, and makes a repeated end signal return at the next line.
    const QString file = std::exchange(m_video, {});
    if (file.isEmpty()) return;
    // No error is not enough: a missing or empty file counts as a failure too.
    if (error.isEmpty() && QFileInfo(file).size() > 0) return handOver(MediaItem::video(file));
    QFile::remove(file);
    giveUp(m_phase == Starting && !error.isEmpty() ? qsTr("recordingfailed", {{"error", error}})
                                                   : qsTr("videonotsaved"));
}

void Shutter::enter(Phase phase)
{
    m_phase = phase;
    if (!isRecording()) m_timeLeft.stop();
    ThisPage::setUnsaved(this, isRecording() || isFinishing()); // no stray click throws the video away
    Q_EMIT changed();
    Q_EMIT ticked();
}

void Shutter::handOver(const MediaItem &item)
{
    enter(Done);
    Q_EMIT captured(item);
}

void Shutter::giveUp(const QString &message)
{
    enter(Idle);
    Q_EMIT failed(message);
}
