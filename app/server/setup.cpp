#include "server/live/chat_user_list_provider.h"
#include "server/session.h"

void setUpServer()
{
    Session::onEnd([] { chatUserListProvider->socket()->close(); });
}
