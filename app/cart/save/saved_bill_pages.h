#pragma once
#include "cart/save/bill_terms.h"

class OpenPage;

// Puts the saved bill in the place of its editor, over the entry page. `editor` may be null: it has closed.
void showSavedBill(OpenPage *editor, const QString &billId, const BillTerms &terms);
