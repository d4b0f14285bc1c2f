#pragma once
#include "components/pictures/live_picture.h"
#include "platform/camera.h"
#include <QCoroTask>
#include <QDeadlineTimer>
#include <QPointer>
#include <memory>

// Reads codes that are held before the camera, and those in picture files. The reading itself happens away
// from the UI thread.
class CodeScanner : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool active READ isActive WRITE setActive NOTIFY cameraChanged) // the camera films
    Q_PROPERTY(bool productCodes MEMBER m_productCodes NOTIFY settingsChanged) // only the kinds on goods
    Q_PROPERTY(LivePicture *preview READ preview WRITE setPreview NOTIFY settingsChanged)
    Q_PROPERTY(bool lacksCamera READ lacksCamera NOTIFY cameraChanged)
    Q_PROPERTY(bool facesUser READ facesUser NOTIFY cameraChanged)
    Q_PROPERTY(bool hasTorch READ hasTorch NOTIFY cameraChanged)
    Q_PROPERTY(bool torchOn READ isTorchOn NOTIFY cameraChanged)
    Q_PROPERTY(bool pickingImage READ isPickingImage NOTIFY pickingImageChanged)
public:
    using QObject::QObject;

    void setActive(bool active);
    void setPreview(LivePicture *preview) { m_preview = preview; } // it shows what is filmed
    Q_INVOKABLE void toggleTorch();
    Q_INVOKABLE void pickFromGallery() { readPictureFile(); }

    LivePicture *preview() const { return m_preview; }
    bool isActive() const { return m_active; }
    bool lacksCamera() const { return m_active && !m_camera; }
    bool facesUser() const { return m_camera && m_camera->facesUser(); }
    bool hasTorch() const { return m_camera && m_camera->hasTorch(); }
    bool isTorchOn() const { return m_torchOn; }
    bool isPickingImage() const { return m_pickingImage; }

Q_SIGNALS:
    void captured(const QString &code);
    void nothingFound(); // in the picture file
    void settingsChanged();
    void cameraChanged();
    void pickingImageChanged();

private:
    void take(std::unique_ptr<Camera> camera);
    void show(const QImage &picture);
    QCoro::Task<void> lookAt(QImage picture);
    QCoro::Task<void> readPictureFile();

    bool m_active = false;
    bool m_productCodes = false;
    QPointer<LivePicture> m_preview;
    std::unique_ptr<Camera, QScopedPointerDeleteLater> m_camera;
    bool m_torchOn = false;
    bool m_isLooking = false;
    QDeadlineTimer m_rest;
    bool m_pickingImage = false;
};
