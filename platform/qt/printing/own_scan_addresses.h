#pragma once
#include "platform/scan_addresses.h"
#include <QHostAddress>

// The networks that this computer is in, by Wi-Fi or cable.
class OwnScanAddresses : public ScanAddresses {
public:
    struct Link {
        QHostAddress address;
        bool isWifi = false;
    };
    static QStringList likeliest(const QList<Link> &links);

private:
    QStringList ownAddresses() const override;
};
