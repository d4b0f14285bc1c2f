#include "server/live/chat_user_list_provider.h"
#include "server/live/live_events.h"
#include "server/session.h"
#include "server/session_events.h"

void setUpServer()
{
    LiveEvents::on("theme_change",
                   [](const QJsonObject &payload) { chatUserListProvider->themeupdate(payload); });
    LiveEvents::on("logout", [](const QJsonObject &) { endSession(); });
    Session::onEnd([] {
        chatUserListProvider->socket()->close();
        chatUserListProvider->chatRooms.clear();
        chatUserListProvider->stories.clear();
    });
    Session::onEnd([] { Q_EMIT sessionEvents->ended(); });
}
