#pragma once
#include "platform/platform_export.h"
#include <QObject>

// Tells when this computer loses its network, and when it has one again.
class PLATFORM_EXPORT Connectivity : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;
Q_SIGNALS:
    void changed(bool online);
};
