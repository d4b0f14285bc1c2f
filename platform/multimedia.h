#pragma once
#include "platform/camera.h"
#include <memory>

class Multimedia {
public:
    virtual ~Multimedia() = default;
    virtual bool hasCamera() { return openCamera() != nullptr; }
    virtual std::unique_ptr<Camera> openCamera() = 0; // null: there is none
    virtual void prepare(const QString & /*soundFile*/) {} // so that it is played without delay
    virtual void play(const QString &soundFile) = 0;
};
