#pragma once
#include "platform/platform_export.h"
#include <QCoroTask>
#include <QJsonValue>

// A part of the system that has its own program for us, such as a launcher that offers our shortcuts.
class PLATFORM_EXPORT NativeChannel {
public:
    virtual ~NativeChannel() = default;
    virtual QCoro::Task<QJsonValue> invokeMethod(QString method, QJsonValue arguments = {}) = 0;
};
