/*
 * Gives a QML page one object for the preview, the on/off state, the list of cameras and the
 * current problem. The properties that can change share the signal changed(), so a binding to one
 * of them is evaluated again when another changes. Shutter and Lens are made with this object and
 * stay the same, which is what allows them to be constant.
 */
#pragma once
#include "components/files/photo_camera.h"
#include "media/camera/lens.h"
#include "media/camera/shutter.h"

// Which camera is open, and when. The page closes with the first MediaItem that its shutter captures.
class CameraScreenState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PhotoCamera *preview READ preview WRITE setPreview NOTIFY changed REQUIRED)
    Q_PROPERTY(
        bool active READ isActive WRITE setActive NOTIFY changed) // otherwise others may have the camera
    Q_PROPERTY(QString problem MEMBER m_problem NOTIFY changed)   // why nothing is filmed
    Q_PROPERTY(bool canToggleCamera READ canToggleCamera NOTIFY changed)
    Q_PROPERTY(Shutter *shutter READ shutter CONSTANT)
    Q_PROPERTY(Lens *lens READ lens CONSTANT)
public:
    explicit CameraScreenState(QObject *parent = nullptr);
    ~CameraScreenState() override;

    PhotoCamera *preview() const { return m_preview; }
    void setPreview(PhotoCamera *preview);
    bool isActive() const { return m_isActive; }
    void setActive(bool active);
    // Two entries are the least that leave a camera to switch to; an empty list gives false as
    // well.
    bool canToggleCamera() const { return m_cameras.size() > 1; }
    Shutter *shutter() const { return m_shutter; }
    Lens *lens() const { return m_lens; }

    Q_INVOKABLE void toggleCamera();
    // The task is dropped, so the caller goes on at the coroutine's first suspension and is not
    // told of its end.
    Q_INVOKABLE void gotoGallery() { standByForGallery(); }

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> standByForGallery();
    void settle();
    void settleSoon();
    void initializeCamera();
    void releaseCamera();
    void noteFailure();

    // Not owned. It turns null by itself when the preview is destroyed, so test it before use.
    QPointer<PhotoCamera> m_preview;
    QStringList m_cameras;
    bool m_usingFirstCamera = true;
    bool m_isActive = false;
    bool m_isUnderGallery = false;
    QString m_problem;
    Shutter *m_shutter = new Shutter(this);
    Lens *m_lens = new Lens(this);
};
