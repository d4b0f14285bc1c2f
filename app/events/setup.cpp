/*
 * Connects live events, and the start and end of a session, to the code that acts on them.
 * setUpEvents does the wiring by event name; the static handlers read the event's JSON payload and
 * pass the work on to the theme, the permission provider or the panel navigation. The scanner
 * handler also keeps the request ids it has acted on for as long as the program runs.
 */
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/pref_utils.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "events/app_shortcut_manager.h"
#include "events/notification_service.h"
#include "events/pos_updates.h"
#include "navigation/panel_navigation_provider.h"
#include "server/live/chat_user_list_provider.h"
#include "server/live/live_events.h"
#include "server/session.h"
#include <QSet>

static void themeupdate(const QJsonObject &payload)
{
    theme->changeAccent(payload["data"]["app_color"].toString());
}

// Takes the payload by value, since a reference could dangle once the coroutine has suspended.
static QCoro::Task<void> permission_update_handel(QJsonObject payload)
{
    const QString device = reading::value<QString>(payload["device_id"]);
    // Without the empty check, a payload that names no device would match a device whose own id is
    // empty.
    if (device.isEmpty() || device != PrefUtils::getdeviceId()) co_return;
    if (business->businessList()->rows().isEmpty()) co_await business->MyBusineesList();
    co_await permissionProvider->getSinglepermission(device);
}

// Another device of the account wants products scanned. Each request opens the scanner once.
static void openScanner(const QJsonObject &request)
{
    static QSet<QString> handled;
    const QString id = reading::value<QString>(request["request_id"]);
    // The connection that sent the request doesn't open its own scanner.
    const bool isOwn = request["socket_id"] == chatUserListProvider->socket()->id();
    if (id.isEmpty() || isOwn || handled.contains(id)) return;
    handled.insert(id);

    // A device that asks anew no longer waits for what its earlier request would bring.
    const QString scanner = "BARScannerScreen";
    const PanelPage *open = panelNavProvider->current();
    // If the scanner is open for socket A, a new request from A replaces that page, while one from
    // B is pushed on top of it.
    const bool isSuperseded =
        open && open->name() == scanner &&
        open->properties()["scanRequest"].toMap()["socket_id"] == request["socket_id"].toVariant();
    if (isSuperseded) panelNavProvider->pop();
    panelNavProvider->push(scanner, {{"scanRequest", request.toVariantMap()}});
}

void setUpEvents()
{
    LiveEvents::on("theme_change", themeupdate);
    LiveEvents::on("permission_update", permission_update_handel);
    LiveEvents::on("prodoct_scan", openScanner);
    LiveEvents::on("pos_update", PosUpdates::receive);
    LiveEvents::on("logout", [](const QJsonObject &) { endSession(); });
    Session::onReady([] {
        NotificationService::appTerminatedMessageHandle();
        AppShortcutManager::setupAppShortcuts({}, {}, qsTr("pos"), qsTr("profile"));
    });
    Session::onEnd([] { AppShortcutManager::removeAllShortcuts(); });
}
