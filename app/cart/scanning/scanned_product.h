#pragma once

class BillDraft;

enum class ScanOutcome { Added, SheetOpened, Refused };

// Puts one of a product on the bill, or opens the sheet in which its batch or number is chosen. It tells the
// user what has happened. The draft is not locked, and has such a product to offer.
ScanOutcome addScannedProduct(BillDraft *draft, int stockId);
