#include "server/live/chat_user_list_provider.h"
#include "server/session.h"

namespace server {

void setUp()
{
    Session::onEnd([] { chatUserListProvider->socket()->close(); });
}

}
