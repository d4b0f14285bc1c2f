#pragma once
#include "platform/camera.h"
#include "platform/video_player.h"
#include <memory>

class Multimedia {
public:
    virtual ~Multimedia() = default;
    virtual bool hasCamera() { return openCamera() != nullptr; }
    virtual std::unique_ptr<Camera> openCamera() = 0;     // the default one; null: there is none
    virtual QStringList availableCameras() { return {}; } // their ids, the default one first
    // For photos and videos, which asks more of the computer. Null: it is gone.
    virtual std::unique_ptr<Camera> openAtFullSize(const QString & /*camera*/) { return nullptr; }
    virtual void prepare(const QString & /*soundFile*/) {} // so that it is played without delay
    virtual void play(const QString &soundFile) = 0;
    // Null: it can't be played here.
    virtual std::unique_ptr<VideoPlayer> openVideo(const QString & /*file*/) { return nullptr; }
};
