#pragma once
#include "platform/print_outcome.h"
#include <QCoroTask>
#include <QString>

// Printers that take raw bytes on port 9100. A host is an address or a name.
class NetworkPrinters {
public:
    static constexpr quint16 port = 9100;

    virtual ~NetworkPrinters() = default;
    virtual QCoro::Task<bool> isReachable(QString host,
                                          std::chrono::milliseconds timeout) = 0; // sends nothing
    virtual QCoro::Task<PrintOutcome> send(QString host, QByteArray bytes) = 0; // once it takes a connection
};
