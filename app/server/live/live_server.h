#pragma once
#include "server/live/socket_io_client.h"

// Our server's live channel, for whoever holds this token; empty: nobody is signed in yet.
SocketIoClient::Destination liveServer(const QString &token);
