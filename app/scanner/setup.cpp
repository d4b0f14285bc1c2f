#include "scanner/hand_scanner.h"
#include "scanner/refused_scan.h"
#include "scanner/remote_scan.h"
#include "scanner/scan_requests.h"
#include "scanner/scan_takers.h"
#include "server/live/chat_user_list_provider.h"
#include "server/live/live_events.h"
#include "server/session.h"
#include <QCoreApplication>

void setUpScanner()
{
    auto *hand = new HandScanner(qApp);
    QObject::connect(hand, &HandScanner::scanned, hand,
                     [](const QString &code) { ScanTakers::give(code.trimmed()); });
    QObject::connect(hand, &HandScanner::refused, hand, refuseKeys);
    LiveEvents::on("prodoct_scan", [](const QJsonObject &request) { scanRequests->receive(request); });
    LiveEvents::on("prodoct_scan_closed", [](const QJsonObject &request) { scanRequests->end(request); });
    LiveEvents::on("prodoct_scan_result", [](const QJsonObject &result) { remoteScan->receive(result); });
    Session::onEnd([] {
        remoteScan->closeScan();
        scanRequests->clear();
    });
}
