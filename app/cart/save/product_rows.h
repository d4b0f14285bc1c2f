#pragma once
#include "cart/draft/bill_draft.h"
#include <QJsonArray>

// The draft's lines as the server takes them: prices without their GST, and unrounded.
QJsonArray productsForApi(const BillDraft &draft);
