#pragma once
#include "platform/multimedia.h"
#include <QPointer>

// Films what the test shows to it.
class FakeCamera : public Camera {
public:
    bool facesUser() const override { return true; }
    bool hasTorch() const override { return false; }
    void setTorch(bool) override {}
};

class FakeMultimedia : public Multimedia {
public:
    std::unique_ptr<Camera> openCamera() override
    {
        if (!hasCamera) return nullptr;
        auto camera = std::make_unique<FakeCamera>();
        opened = camera.get();
        return camera;
    }
    void prepare(const QString &soundFile) override { prepared = soundFile; }
    void play(const QString &) override { ++played; }

    bool hasCamera = true;
    QString prepared;
    int played = 0;
    QPointer<Camera> opened;
};
