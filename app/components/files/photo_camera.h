#pragma once
#include "components/pictures/live_picture.h"
#include "platform/camera.h"
#include <memory>

// Holds one camera for as long as it is there, shows what that films, and takes photos.
class PhotoCamera : public LivePicture {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool filming READ filming NOTIFY filmingChanged)
public:
    using LivePicture::LivePicture;

    Q_INVOKABLE void filmWithDefault();
    void filmWith(std::unique_ptr<Camera> camera); // or with none; the one before is released
    Camera *camera() const { return m_camera.get(); }

    bool filming() const { return !picture().isNull(); }
    Q_INVOKABLE QString take() const; // the photo's file, which lasts for this run

Q_SIGNALS:
    void filmingChanged();
    void failed(); // there is no camera, or no longer

private:
    void show(const QImage &picture);

    std::unique_ptr<Camera> m_camera;
};
