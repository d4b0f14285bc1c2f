#pragma once
#include "cart/draft/bill_draft.h"
#include <QCoroTask>
#include <QPointer>

// Opens the catalogue's page for a product's batches, over the bill. Gives the product as it was saved there;
// nothing: it was not.
QCoro::Task<std::optional<StockListDatum>> editBatches(QPointer<BillDraft> draft, int stockId);

// A batch on the bill keeps its unit and price, and as much of its quantity as is there now.
void takeEditedBatches(BillDraft *draft, const StockListDatum &edited);
