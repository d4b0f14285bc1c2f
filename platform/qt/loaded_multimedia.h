#pragma once
#include "platform/multimedia.h"
#include "platform/qt/on_first_use.h"

// Loads the library with the real service when that is first needed. The user waits for that, so a system
// that knows without it that there is no camera says so.
class LoadedMultimedia : public Multimedia {
public:
    explicit LoadedMultimedia(bool (*mayHaveCamera)() = [] { return true; }) : m_mayHaveCamera(mayHaveCamera)
    {
    }

    bool hasCamera() override { return m_mayHaveCamera() && service() && service()->hasCamera(); }
    std::unique_ptr<Camera> openCamera() override { return service() ? service()->openCamera() : nullptr; }
    QStringList availableCameras() override
    {
        return service() ? service()->availableCameras() : QStringList();
    }
    std::unique_ptr<Camera> openAtFullSize(const QString &camera) override
    {
        return service() ? service()->openAtFullSize(camera) : nullptr;
    }
    void prepare(const QString &soundFile) override
    {
        if (service()) service()->prepare(soundFile);
    }
    void play(const QString &soundFile) override
    {
        if (service()) service()->play(soundFile);
    }
    std::unique_ptr<VideoPlayer> openVideo(const QString &file) override
    {
        return service() ? service()->openVideo(file) : nullptr;
    }

private:
    Multimedia *service() { return m_service.get(); }

    bool (*m_mayHaveCamera)();
    OnFirstUse<Multimedia> m_service{"quorvanmultimedia", "makeMultimedia"};
};
