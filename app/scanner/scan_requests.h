#pragma once
#include "core/provider.h"
#include <QJsonObject>
#include <QSet>

class ScanRequests;
inline constexpr Provider<ScanRequests> scanRequests;

// Other tills of this account that want products scanned here.
class ScanRequests : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(bool waiting READ waiting NOTIFY changed) // one of them, for which no scanner is open
public:
    QUORVAN_PROVIDED(ScanRequests, scanRequests)

    // A device with a camera goes to the scanner by itself while its user has nothing open. Handed in by
    // those who know that.
    static void opensByItself(std::function<bool()> hasNothingOpen);

    void receive(const QJsonObject &request);
    void end(const QJsonObject &request);
    void clear();

    bool waiting() const { return !newestWaiting().isEmpty(); }
    // Opens the scanner for the newest request. One that has opened by itself closes when it can't film.
    Q_INVOKABLE void serve(bool byItself = false);

Q_SIGNALS:
    void changed();

private:
    ScanRequests();
    QVariantMap newestWaiting() const;

    QList<QVariantMap> m_open; // as they came
    QSet<QString> m_known;     // of this run: each counts once
};
