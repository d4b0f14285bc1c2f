#include "scanner/remote_scan.h"
#include "scanner/scan_requests.h"
#include "server/live/chat_user_list_provider.h"
#include "server/live/live_events.h"
#include "server/session.h"

void setUpScanner()
{
    LiveEvents::on("prodoct_scan", [](const QJsonObject &request) { scanRequests->receive(request); });
    LiveEvents::on("prodoct_scan_closed", [](const QJsonObject &request) { scanRequests->end(request); });
    LiveEvents::on("prodoct_scan_result", [](const QJsonObject &result) { remoteScan->receive(result); });
    Session::onEnd([] {
        remoteScan->closeScan();
        scanRequests->clear();
    });
}
