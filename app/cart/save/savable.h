#pragma once
#include "cart/save/bill_terms.h"

class BillDraft;

// The first check of a save. False: the user has been told what is missing (a line, the name of a charge, a
// party, a quantity in place of one that was refused).
bool isSavable(BillDraft &draft, const BillTerms &terms = {});
