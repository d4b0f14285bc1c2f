#pragma once
#include "components/pictures/live_picture.h"
#include "platform/camera.h"
#include <memory>

// Films for as long as it is there, and takes photos.
class PhotoCamera : public LivePicture {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool filming READ filming NOTIFY filmed)
public:
    explicit PhotoCamera(QQuickItem *parent = nullptr);

    bool filming() const { return !picture().isNull(); }
    Q_INVOKABLE QString take() const; // the photo's file, which lasts for this run

Q_SIGNALS:
    void filmed();
    void failed(); // there is no camera, or no longer

private:
    std::unique_ptr<Camera> m_camera;
};
