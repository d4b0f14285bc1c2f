#pragma once
#include "core/provider.h"
#include <QCoroTask>
#include <QTimer>

class WifiPrinterAutoConnect;
inline constexpr Provider<WifiPrinterAutoConnect> wifiPrinterAutoConnect;

// Keeps an eye on the network printer that is active: every 6 s, and when the network comes or goes.
class WifiPrinterAutoConnect : public QObject {
    Q_OBJECT
public:
    void start();
    QCoro::Task<void> checkNow(); // nothing while another check runs

    bool connected() const { return m_connected; }
    QString printerName() const { return m_printerName; }

Q_SIGNALS:
    void connectedChanged();

private:
    friend class ProviderContainer;
    WifiPrinterAutoConnect() = default;

    QTimer m_timer;
    QString m_printerName;
    bool m_connected = false;
    bool m_isChecking = false;
};
