#pragma once

class BillDraft;

enum class Addition { Added, SheetOpened, Refused };

// Puts one more of a product on the bill, or opens the sheet in which its batch or number is chosen, or the
// price that it lacks is typed. What is kept in batches and has none yet is sold all the same, and the user
// is told that none was booked.
Addition addOneMore(BillDraft *draft, int stockId);
