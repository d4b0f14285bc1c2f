#pragma once
#include "cart/picker/one_more.h"

struct StockListDatum;

// A scan adds one more, of goods with a single batch that one unasked, and tells the user what has happened.
// The draft is not locked, and has such a product to offer.
Addition addScannedProduct(BillDraft *draft, int stockId, const WhenAdded &whenAdded);

void tellAdded(const StockListDatum &product); // by a scan, of its code or of one piece's number
