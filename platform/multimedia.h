#pragma once
#include "platform/camera.h"
#include "platform/video_player.h"
#include <memory>

class Multimedia {
public:
    virtual ~Multimedia() = default;
    virtual bool hasCamera() { return openCamera() != nullptr; }
    virtual std::unique_ptr<Camera> openCamera() = 0; // null: there is none
    virtual void prepare(const QString & /*soundFile*/) {} // so that it is played without delay
    virtual void play(const QString &soundFile) = 0;
    // Null: videos can't be played here.
    virtual std::unique_ptr<VideoPlayer> openVideo(const QString & /*file*/) { return nullptr; }
};
