#pragma once
#include "platform/geolocation.h"
#include "platform/qt/on_first_use.h"

// Loads the library with the real service when that is first needed.
class LoadedGeolocation : public Geolocation {
public:
    QCoro::Task<Outcome> currentPosition(Accuracy accuracy, std::chrono::milliseconds limit) override
    {
        Geolocation *service = m_service.get();
        if (!service) co_return ServiceOff;
        co_return co_await service->currentPosition(accuracy, limit);
    }

private:
    OnFirstUse<Geolocation> m_service{"quorvanpositioning", "makeGeolocation"};
};
