#include "platform/qt/printing/own_scan_addresses.h"
#include <QNetworkInterface>
#include <QSet>

// All hosts are tried at once, and a program may have only so many sockets.
static constexpr int mostNetworks = 2;

QStringList OwnScanAddresses::likeliest(const QList<Link> &links)
{
    QStringList addresses;
    QSet<quint32> networks;
    const auto take = [&](auto isWanted) {
        for (const Link &link : links) {
            if (link.address.protocol() != QAbstractSocket::IPv4Protocol || !isWanted(link)) continue;
            const quint32 network = link.address.toIPv4Address() >> 8;
            if (networks.contains(network)) continue;
            networks.insert(network);
            addresses.append(link.address.toString());
        }
    };
    take([](const Link &link) { return link.isWifi && !link.address.isLinkLocal(); });
    // A cable may lead straight into the internet. The last range is mostly that of virtual machines.
    for (const char *range : {"192.168.0.0/16", "10.0.0.0/8", "172.16.0.0/12"})
        take([&](const Link &link) {
            return link.address.isInSubnet(QHostAddress::parseSubnet(QLatin1String(range)));
        });
    return addresses.mid(0, mostNetworks);
}

QStringList OwnScanAddresses::ownAddresses() const
{
    QList<Link> links;
    for (const QNetworkInterface &adapter : QNetworkInterface::allInterfaces()) {
        const bool isWifi = adapter.type() == QNetworkInterface::Wifi;
        if (!isWifi && adapter.type() != QNetworkInterface::Ethernet) continue;
        if (!adapter.flags().testFlags(QNetworkInterface::IsUp | QNetworkInterface::IsRunning)) continue;
        for (const QNetworkAddressEntry &entry : adapter.addressEntries())
            links.append({entry.ip(), isWifi});
    }
    return likeliest(links);
}
