#include "platform/scan_addresses.h"

QStringList ScanAddresses::all() const
{
    QStringList addresses;
    for (const QString &own : ownAddresses()) {
        if (own.count(u'.') != 3) continue;
        const QString network = own.left(own.lastIndexOf(u'.') + 1);
        for (int host = 1; host <= 254; ++host)
            addresses.append(network + QString::number(host));
    }
    addresses.removeDuplicates(); // cable and Wi-Fi often lead into one network
    return addresses;
}
