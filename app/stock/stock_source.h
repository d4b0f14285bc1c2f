#pragma once
#include "server/lists/list_source.h"

// Where a business's products come from: all, or those in whose name or codes the server finds a text.
ListSource stockSource(int business, const QString &search = {});
