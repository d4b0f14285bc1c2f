#pragma once
#include "cart/draft/bill_draft.h"
#include "cart/save/bill_terms.h"
#include "server/form_data.h"

// All that "bills/save" is sent. `hasUpiId`: a UPI sale can be collected afterwards, with a payment code.
FormData billForm(const BillDraft &draft, const BillTerms &terms, bool hasUpiId, const QDateTime &now);
