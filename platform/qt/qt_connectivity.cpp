#include "platform/qt/qt_connectivity.h"
#include <QMetaMethod>
#include <QNetworkInformation>

static bool online(QNetworkInformation::Reachability reachability)
{
    return reachability != QNetworkInformation::Reachability::Disconnected;
}

// A system that can't tell counts as online: the request itself will show.
bool QtConnectivity::isOnline() const
{
    const QNetworkInformation *information = watch();
    return !information || online(information->reachability());
}

void QtConnectivity::connectNotify(const QMetaMethod &signal)
{
    if (signal == QMetaMethod::fromSignal(&Connectivity::changed)) watch();
}

QNetworkInformation *QtConnectivity::watch() const
{
    if (QNetworkInformation *loaded = QNetworkInformation::instance()) return loaded;
    if (!QNetworkInformation::loadBackendByFeatures(QNetworkInformation::Feature::Reachability))
        return nullptr;
    auto *self = const_cast<QtConnectivity *>(this);
    connect(QNetworkInformation::instance(), &QNetworkInformation::reachabilityChanged, self,
            [self](QNetworkInformation::Reachability reachability) {
                Q_EMIT self->changed(online(reachability));
            });
    return QNetworkInformation::instance();
}
