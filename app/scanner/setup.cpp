#include "navigation/panel_navigation_provider.h"
#include "scanner/remote_scan.h"
#include "server/live/chat_user_list_provider.h"
#include "server/live/live_events.h"
#include "server/record.h"
#include "server/session.h"
#include <QSet>

// Another device of the account wants products scanned. Each request opens the scanner once.
static void openScanner(const QJsonObject &request)
{
    static QSet<QString> handled;
    const QString id = reading::value<QString>(request["request_id"]);
    const bool isOwn = request["socket_id"] == liveChannel->socket()->id();
    if (id.isEmpty() || isOwn || handled.contains(id)) return;
    handled.insert(id);

    // A device that asks anew no longer waits for what its earlier request would bring.
    const QString scanner = "BARScannerScreen";
    for (PanelPage *page : panelNavProvider->stack()) {
        const QVariant asker = page->properties()["scanRequest"].toMap()["socket_id"];
        if (page->name() == scanner && asker == request["socket_id"].toVariant()) page->close();
    }
    panelNavProvider->push(scanner, {{"scanRequest", request.toVariantMap()}});
}

void setUpScanner()
{
    LiveEvents::on("prodoct_scan", openScanner);
    LiveEvents::on("prodoct_scan_result", [](const QJsonObject &result) { remoteScan->receive(result); });
    Session::onEnd([] { remoteScan->closeScan(); });
}
