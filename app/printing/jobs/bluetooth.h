#pragma once
#include <QCoroTask>
#include <QString>
#include <chrono>

// The one Bluetooth link, and where it leads. A system without Bluetooth counts as one where it is off.
namespace bluetooth {
// Printers need time to let go of a link, and drop one again that they can't keep.
struct Pace {
    std::chrono::milliseconds afterDisconnecting{300};
    std::chrono::milliseconds beforeTrusting{500};
    int attempts = 1;
};

QCoro::Task<bool> hasAdapter();
QCoro::Task<bool> isBtEnabled();
QCoro::Task<bool> connectAnew(QString mac, Pace pace = {}); // for whoever has the PrinterTurn
QString linkedMac();                                        // empty: no link is open
QCoro::Task<void> disconnectFrom(QString mac);              // after the jobs that wait
void openSettings();                                        // the system's, where devices are paired
} // namespace bluetooth
