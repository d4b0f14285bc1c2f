#include "business/missed_updates.h"
#include "server/lists/list_loader.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"

// The first connection of a session has missed nothing.
void catchUpWithMissedUpdates(ListLoader *list)
{
    const int joinedIn = liveChannel->isConnected() ? Session::number() : -1;
    QObject::connect(&appContainer.read(liveChannel), &ChatUserListProvider::joined, list,
                     [list, session = joinedIn]() mutable {
                         const bool isBack = std::exchange(session, Session::number()) == Session::number();
                         if (isBack && list->state() != ListLoader::State::NotLoaded) list->refresh();
                     });
}
