#pragma once
#include "cart/picker/one_more.h"

// Like addOneMore(), but of goods with a single batch it takes that one unasked. It tells the user what has
// happened. The draft is not locked, and has such a product to offer.
Addition addScannedProduct(BillDraft *draft, int stockId, const WhenAdded &whenAdded);
