#include "printing/jobs/wifi_printer_auto_connect.h"
#include "platform/platform_services.h"
#include "printing/jobs/printer_checks.h"
#include "printing/printers/printer_preferences.h"
#include <QPointer>

using namespace std::chrono_literals;

void WifiPrinterAutoConnect::start()
{
    if (m_timer.isActive()) return;
    const auto check = [this] { checkNow(); };
    connect(&m_timer, &QTimer::timeout, this, check);
    if (const Connectivity *network = platformServices().connectivity.get())
        connect(network, &Connectivity::changed, this, check);
    m_timer.start(6s);
    check();
}

QCoro::Task<void> WifiPrinterAutoConnect::checkNow()
{
    if (std::exchange(m_isChecking, true)) co_return;
    const QPointer self = this;
    const bool answers = printerPreferences::type() == printerType::wifi &&
                         co_await printerChecks::answersOnNetwork(printerPreferences::ip(), 2s);
    if (!self) co_return;
    m_isChecking = false;
    if (std::exchange(m_connected, answers) == answers) co_return;
    if (answers) m_printerName = printerPreferences::name();
    Q_EMIT connectedChanged();
}
