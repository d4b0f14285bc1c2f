#pragma once
#include <QCoroTask>
#include <chrono>
#include <variant>

// Where this device is. The system may ask its user for the permission first.
class Geolocation {
public:
    enum Accuracy { Low, High };
    enum Failure { ServiceOff, Denied, DeniedForever, NoAnswer };
    struct Position {
        double latitude = 0;
        double longitude = 0;
    };
    using Outcome = std::variant<Position, Failure>;

    virtual ~Geolocation() = default;
    virtual QCoro::Task<Outcome> currentPosition(Accuracy accuracy, std::chrono::milliseconds limit) = 0;
};
