#include "platform/qt/qt_connectivity.h"
#include <QMetaMethod>
#include <QNetworkInformation>

void QtConnectivity::connectNotify(const QMetaMethod &signal)
{
    if (signal != QMetaMethod::fromSignal(&Connectivity::changed) || QNetworkInformation::instance()) return;
    if (!QNetworkInformation::loadBackendByFeatures(QNetworkInformation::Feature::Reachability)) return;
    connect(QNetworkInformation::instance(), &QNetworkInformation::reachabilityChanged, this,
            [this](QNetworkInformation::Reachability reachability) {
                Q_EMIT changed(reachability != QNetworkInformation::Reachability::Disconnected);
            });
}
