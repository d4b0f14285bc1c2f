#pragma once
#include "platform/multimedia.h"

// Loads the library with the real service when that is first needed.
class LoadedMultimedia : public Multimedia {
public:
    bool hasCamera() override { return service() && service()->hasCamera(); }
    std::unique_ptr<Camera> openCamera() override { return service() ? service()->openCamera() : nullptr; }
    void play(const QString &soundFile) override
    {
        if (service()) service()->play(soundFile);
    }

private:
    Multimedia *service(); // null: it can't be loaded

    bool m_asked = false;
    std::unique_ptr<Multimedia> m_service;
};
