#pragma once
#include "platform/connectivity.h"

class QNetworkInformation;

// The network watch is only loaded when somebody asks.
class QtConnectivity : public Connectivity {
    Q_OBJECT
public:
    bool isOnline() const override;

private:
    void connectNotify(const QMetaMethod &signal) override;
    QNetworkInformation *watch() const;
};
