#pragma once
#include "core/provider.h"
#include <QCoroTask>
#include <QJsonObject>

class RemoteScan;
inline constexpr Provider<RemoteScan> remoteScan;

// Has another device of this account, such as a phone, scan for this one.
class RemoteScan : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(RemoteScan, remoteScan)

    struct Outcome {
        bool accepted = false;
        QString message;
    };
    QCoro::Task<Outcome> openProductScan(int business);
    Q_INVOKABLE void open(int business); // the same for screens; the message appears in a snack bar
    Q_INVOKABLE void closeScan();

    void receive(const QJsonObject &result);

Q_SIGNALS:
    void scanned(const QString &barcode);

private:
    RemoteScan() = default;

    QString m_requestId; // empty: no request is open
    int m_asked = 0;     // changes when a request that is on its way is no longer wanted
};
