#pragma once
#include "platform/platform_export.h"
#include <QObject>

// Whether this computer has a network at all.
class PLATFORM_EXPORT Connectivity : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;
    virtual bool isOnline() const = 0;
Q_SIGNALS:
    void changed(bool online);
};
