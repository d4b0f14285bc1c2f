#pragma once
#include "server/exchange.h"
#include "server/reply.h"

// The body as a value: JSON, or else text. Undefined: it claims to be JSON and is not.
QJsonValue contentOf(const HttpAnswer &answer);

// What the callers of Api get for each status and for a missing answer. `isChange`: the request was no GET.
Reply replyToRequest(const HttpAnswer &answer, const QJsonValue &content, bool isChange);
// Shows some of the server's messages by itself.
Reply replyToForm(const HttpAnswer &answer, const QJsonValue &content);
