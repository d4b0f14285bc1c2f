#include "server/account/auth_provider.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"

void setUpServer()
{
    Session::onBegin([] { authProvider->profile()->getUserDetails(); });
    Session::onEnd([] { authProvider->reset(); });
    Session::onEnd([] { chatUserListProvider->socket()->close(); });
}
