#pragma once
#include "server/lists/list_source.h"

// The server may list the products of the till and those of the restaurant's tables apart.
enum class PosType { Till = 1, Tables = 2 };

// Where a business's products come from: all, or those in whose name or codes the server finds a text.
ListSource stockSource(int business, const QString &search = {}); // for the till
ListSource askedFor(PosType type, ListSource source);
