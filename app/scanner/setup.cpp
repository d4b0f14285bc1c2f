#include "navigation/panel_page.h"
#include "scanner/remote_scan.h"
#include "server/live/live_events.h"
#include "server/session.h"

void setUpScanner()
{
    LiveEvents::on("prodoct_scan_result", [](const QJsonObject &result) { remoteScan->receive(result); });
    PanelPage::onClosed("NewInvoiceTab", [] { remoteScan->closeScan(); });
    Session::onEnd([] { remoteScan->closeScan(); });
}
