#pragma once
#include "server/exchange.h"
#include "server/reply.h"

// What the callers of Api get for each status and for a missing answer. `isChange`: the request was no GET.
Reply replyToRequest(const HttpAnswer &answer, bool isChange);
Reply replyToForm(const HttpAnswer &answer); // shows some of the server's messages by itself
