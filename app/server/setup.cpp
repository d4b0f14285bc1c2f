#include "server/live/chat_user_list_provider.h"
#include "server/live/live_events.h"
#include "server/session.h"
#include "server/session_events.h"

void setUpServer()
{
    LiveEvents::on("theme_change", [](const QJsonObject &payload) { liveChannel->themeupdate(payload); });
    LiveEvents::on("logout", [](const QJsonObject &) { liveChannel->logOut(); });
    Session::onDoubt([] { liveChannel->settleDoubt(); });
    Session::onEnd([] {
        liveChannel->socket()->close();
        liveChannel->chatRooms.clear();
        liveChannel->stories.clear();
    });
    Session::onEnd([] { Q_EMIT sessionEvents->ended(); });
}
