#include "cart/sheets/batch_picker.h"
#include "cart/sheets/edited_batches.h"
#include "core/formats/money.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "stock/records/batch_figures.h"

BatchPicker::BatchPicker(QObject *parent) : LineTexts(parent)
{
    connect(this, &LineWatch::lineChanged, this, &BatchPicker::offerBatches);
    connect(this, &LineWatch::targetChanged, this, [this] { m_before = line(); });
}

int BatchPicker::firstRow(int batchId) const
{
    const int row = m_batches.indexOf(batchId);
    return row >= 0 ? row : rowBeside(-1, 1);
}

int BatchPicker::rowBeside(int row, int step) const
{
    for (int next = row + step; next >= 0 && next < m_batches.count(); next += step)
        if (m_batches.at(next).canBeTaken) return next;
    return row;
}

void BatchPicker::step(int batchId, int step)
{
    if (batchId == m_refusedId) m_refusedId = 0;
    if (draft()) draft()->changeBatchQty(stockId(), batchId, step, m_unitId);
}

void BatchPicker::setQuantity(int batchId, int quantity)
{
    if (batchId == m_refusedId) m_refusedId = 0;
    if (draft()) draft()->setBatchQty(stockId(), batchId, quantity, m_unitId);
}

void BatchPicker::refuseQuantity(int batchId)
{
    m_refusedId = batchId;
    if (draft()) draft()->refuseQuantity(stockId(), batchId);
}

void BatchPicker::chooseUnit(int batchId, int unitId)
{
    m_unitId = unitId;
    if (draft() && line().batch(batchId).value_or(LineBatch()).selectedQty > 0)
        draft()->changeBatchUnit(stockId(), batchId, unitId);
    offerBatches();
}

QCoro::Task<void> BatchPicker::enterBatch()
{
    const QPointer self = this;
    const StockListDatum before = line().record();
    const std::optional<StockListDatum> edited = co_await editBatches(draft(), stockId());
    if (!self || !edited) co_return;
    int added = -1;
    for (const Batch &batch : edited->batches)
        if (!before.batch(batch.batchId)) added = m_batches.indexOf(batch.batchId);
    if (added >= 0 && m_batches.at(added).canBeTaken) Q_EMIT batchCalled(added);
}

// Else goods that lie on the counter would not be on the bill.
bool BatchPicker::isQuantityMissing() const
{
    const auto taken = [](const DraftLine &line) {
        QList<std::tuple<int, int, int>> taken;
        for (const LineBatch &batch : line.batches())
            taken.append({batch.batchId(), batch.selectedQty, batch.unitId});
        return taken;
    };
    const std::optional<LineBatch> refused = line().batch(m_refusedId);
    if (refused && refused->selectedQty == 0) return true;
    return m_adds && rowBeside(-1, 1) >= 0 && taken(line()) == taken(m_before);
}

void BatchPicker::addToBill()
{
    if (isQuantityMissing()) {
        if (const int row = m_batches.indexOf(m_refusedId); row >= 0) Q_EMIT batchCalled(row);
        return utils::showWarning(qsTr("batchquantitymissing"));
    }
    if (draft()) draft()->selectUnitByIndex(stockId(), m_unitId);
    ThisPage::close(this);
}

void BatchPicker::offerBatches()
{
    QList<BatchOffer> offers;
    for (const Batch &batch : line().record().batches)
        offers.append(offerOf(*line().batch(batch.batchId, m_unitId)));
    for (const LineBatch &taken : line().batches()) // deleted elsewhere, but still to be taken off
        if (!line().record().batch(taken.batchId())) offers.append(offerOf(taken));
    std::ranges::stable_sort(offers, {}, [](const BatchOffer &offer) {
        return std::pair(offer.taken.expiryDate().isNull(), offer.taken.expiryDate());
    });
    m_batches.replaceRows(offers);
}

BatchOffer BatchPicker::offerOf(const LineBatch &taken) const
{
    const StockUnit *unit = line().record().unit(taken.unitId);
    const double mrp = mrpForBatch(taken.batch, unit).value_or(0);
    const bool isUsedUp = taken.batch.qtyRemaining <= 0;
    const bool hasMore = hasMoreOf(taken);
    return {.batchId = taken.batchId(),
            .taken = taken,
            .expiresSoon = taken.batch.isExpiringSoon == 1,
            .isUsedUp = isUsedUp,
            .canBeTaken = taken.selectedQty > 0 || hasMore || !(taken.isExpired() || isUsedUp),
            .hasMore = hasMore,
            .remaining = std::max(availableQtyForBatch(taken.batch, unit), 0),
            .expiry = expiryOf(taken),
            .price = priceOf(taken),
            .mrp = mrp > 0 ? Money::price(mrp) : QString()};
}
