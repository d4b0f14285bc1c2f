#include "cart/scanning/scanner_activation.h"
#include "core/clock.h"
#include "navigation/responsive.h"
#include "scanner/remote_scan.h"

void ScannerActivation::setScanner(BillScanner *scanner)
{
    if (m_scanner) m_scanner->disconnect(this);
    m_scanner = scanner;
    if (scanner)
        connect(scanner, &BillScanner::codeCame, this, &ScannerActivation::startScannerInactivityTimer);
    Q_EMIT changed();
}

void ScannerActivation::activateScanner()
{
    if (!m_scanner || m_active) return;
    if (!responsive->isMobile() && !m_scanner->isPurchase())
        return remoteScan->open(m_scanner->draft()->businessId());
    m_active = true;
    startScannerInactivityTimer();
    Q_EMIT changed();
}

void ScannerActivation::switchOff()
{
    if (std::exchange(m_active, false)) Q_EMIT changed();
}

void ScannerActivation::detect(const QString &code)
{
    if (m_scanner) m_scanner->handleScannedCode(code, BillScanner::Source::Camera);
}

void ScannerActivation::startScannerInactivityTimer()
{
    constexpr int patience = 30'000; // ms
    if (!m_active) return;
    m_activeUntil = Clock::now() + patience;
    Clock::after(patience, [self = QPointer(this)] {
        if (self && Clock::now() >= self->m_activeUntil) self->switchOff();
    });
}
