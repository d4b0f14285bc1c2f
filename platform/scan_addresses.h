#pragma once
#include "platform/platform_export.h"
#include <QStringList>

// Where printers are looked for. Only the host's service knows this computer's own networks.
class PLATFORM_EXPORT ScanAddresses {
public:
    virtual ~ScanAddresses() = default;
    QStringList all() const; // hosts 1 to 254 of each network; empty: not connected

protected:
    virtual QStringList ownAddresses() const = 0;
};

// The networks around addresses that a test or a setting names.
class GivenScanAddresses : public ScanAddresses {
public:
    explicit GivenScanAddresses(const QStringList &ownAddresses) : m_ownAddresses(ownAddresses) {}

private:
    QStringList ownAddresses() const override { return m_ownAddresses; }

    QStringList m_ownAddresses;
};
