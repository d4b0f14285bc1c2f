#pragma once
#include "platform/network_printers.h"

class QtNetworkPrinters : public NetworkPrinters {
public:
    QCoro::Task<bool> isReachable(QString host, std::chrono::milliseconds timeout) override;
    QCoro::Task<PrintOutcome> send(QString host, QByteArray bytes) override;

    std::chrono::milliseconds patience = printerPatience;
    std::chrono::milliseconds busyFor{10'000}; // so long may another till keep it
    std::chrono::milliseconds lingering{800};  // some printers drop what they hold when the connection closes
};
