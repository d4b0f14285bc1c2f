#pragma once
#include "platform/connectivity.h"

// The network watch is only loaded when somebody asks.
class QtConnectivity : public Connectivity {
    Q_OBJECT
    void connectNotify(const QMetaMethod &signal) override;
};
