#include "business/missed_updates.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"

// The first connection of a session has missed nothing.
void onMissedUpdates(QObject *listener, std::function<void()> readAnew)
{
    const int joinedIn = liveChannel->isConnected() ? Session::number() : -1;
    QObject::connect(&appContainer.read(liveChannel), &ChatUserListProvider::joined, listener,
                     [readAnew, session = joinedIn]() mutable {
                         const bool isBack = std::exchange(session, Session::number()) == Session::number();
                         if (isBack) readAnew();
                     });
}
