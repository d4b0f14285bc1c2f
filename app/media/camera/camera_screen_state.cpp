#include "media/camera/camera_screen_state.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "media/open_over.h"
#include "platform/platform_services.h"

using namespace Qt::StringLiterals;

CameraScreenState::CameraScreenState(QObject *parent) : QObject(parent)
{
    connect(m_shutter, &Shutter::captured, this,
            [this](const MediaItem &item) { ThisPage::close(this, QVariant::fromValue(item)); });
    connect(m_shutter, &Shutter::failed, this, [this](const QString &message) {
        messages->replaceSnackBar(message, {}, 2000);
        settleSoon();
    });
}

CameraScreenState::~CameraScreenState()
{
    m_lens->setCamera(nullptr); // a torch may outlast its camera
}

void CameraScreenState::setPreview(PhotoCamera *preview)
{
    m_preview = preview;
    if (!preview) return;
    connect(preview, &PhotoCamera::failed, this, &CameraScreenState::noteFailure);
    connect(preview, &PhotoCamera::filmingChanged, this, [this] {
        Camera *open = m_preview->filming() ? m_preview->camera() : nullptr;
        m_shutter->setCamera(open);
        m_lens->setCamera(open);
    });
    settleSoon();
}

void CameraScreenState::setActive(bool active)
{
    if (std::exchange(m_isActive, active) == active) return;
    if (active) m_problem.clear(); // meanwhile the user may have closed the program that had the camera
    settle();
}

// Opens or releases the camera, as things stand. A capture that is under way is brought to its end first.
void CameraScreenState::settle()
{
    if (!m_preview) return;
    if (m_isActive && !m_isUnderGallery && m_problem.isEmpty()) {
        if (!m_preview->camera()) initializeCamera();
    } else {
        m_shutter->release();
        if (!m_shutter->isBusy()) releaseCamera();
    }
    Q_EMIT changed();
}

// A camera can't be released while it is speaking.
void CameraScreenState::settleSoon()
{
    QMetaObject::invokeMethod(this, &CameraScreenState::settle, Qt::QueuedConnection);
}

void CameraScreenState::initializeCamera()
{
    const auto &multimedia = platformServices().multimedia;
    if (multimedia) m_cameras = multimedia->availableCameras(); // one that is plugged in again has a new id
    if (m_cameras.isEmpty()) {
        m_problem = qsTr("nocamera");
        return;
    }
    const QString selectedCamera = m_cameras.value(m_usingFirstCamera ? 0 : 1, m_cameras.first());
    m_preview->filmWith(multimedia->openAtFullSize(selectedCamera));
    if (!m_preview->camera()) noteFailure();
}

void CameraScreenState::releaseCamera()
{
    m_lens->setCamera(nullptr);
    m_preview->filmWith(nullptr);
}

void CameraScreenState::noteFailure()
{
    qInfo("Camera init error: camera %d gives no picture", m_usingFirstCamera ? 1 : 2);
    m_problem = qsTr("cameranotopened");
    settleSoon();
}

void CameraScreenState::toggleCamera()
{
    if (!canToggleCamera() || m_shutter->isBusy()) return;
    m_usingFirstCamera = !m_usingFirstCamera;
    m_problem.clear();
    releaseCamera(); // first: two cameras can be too much for one USB port
    settle();
}

// The device is free meanwhile: the gallery's viewer leads to a camera screen of its own.
QCoro::Task<void> CameraScreenState::standByForGallery()
{
    if (std::exchange(m_isUnderGallery, true)) co_return;
    settle();
    const QPointer self = this;
    co_await openOver(this, true, u"Gallery"_s, {{"galleryType", int(GalleryType::ForChat)}});
    if (!self) co_return;
    m_isUnderGallery = false;
    settle();
}
