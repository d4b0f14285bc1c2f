#include "cart/draft/draft_line.h"
#include "stock/records/batch_figures.h"

std::optional<LineBatch> DraftLine::batch(int batchId, int unitId) const
{
    const auto taken = std::ranges::find(m_batches, batchId, &LineBatch::batchId);
    if (taken != m_batches.end()) return *taken;
    const Batch *batch = m_record.batch(batchId);
    if (!batch) return std::nullopt;
    return inUnit(*batch, m_record.unit(unitId ? unitId : m_unitId));
}

int DraftLine::mostOf(const LineBatch &batch) const
{
    if (batch.isExpired()) return batch.selectedQty; // one that expires on the bill can still be taken off
    if (m_type == BillType::Purchase) return MostQuantity;
    return std::clamp(availableQtyForBatch(batch.batch, m_record.unit(batch.unitId)), 0, MostQuantity);
}

void DraftLine::setBatchQty(int batchId, qint64 quantity, int unitId)
{
    std::optional<LineBatch> taken = batch(batchId, unitId);
    if (!taken || !isBatchLine()) return;
    // More may stand on the bill than is left by now: then any less can stand there, too.
    const int most = std::max(mostOf(*taken), taken->selectedQty);
    if (taken->selectedQty == most && quantity > most) return;
    m_refused.erase(batchId);
    taken->selectedQty = int(std::clamp<qint64>(quantity, 0, most));
    put(*taken);
}

std::optional<LineBatch> DraftLine::changeBatchUnit(int batchId, int unitId, int quantity)
{
    const std::optional<LineBatch> before = batch(batchId);
    const StockUnit *unit = m_record.unit(unitId);
    if (!before || !unit || before->isExpired() || !isBatchLine()) return std::nullopt;
    LineBatch after = inUnit(before->batch, unit);
    const int wanted = std::max(1, quantity > 0 ? quantity : before->selectedQty);
    const int standing = before->unitId == unitId ? before->selectedQty : 0;
    after.selectedQty = std::min(wanted, std::max(mostOf(after), standing));
    if (after.selectedQty > 0) put(after);
    if (after.selectedQty == wanted) return std::nullopt;
    refuseQuantity(batchId);
    return after;
}

void DraftLine::setBatchPrice(int batchId, double price)
{
    for (LineBatch &taken : m_batches) {
        if (taken.batchId() != batchId) continue;
        taken.selectedPrice = price;
        taken.isPriceTyped = true;
    }
}

LineBatch DraftLine::inUnit(const Batch &batch, const StockUnit *unit) const
{
    return {.batch = batch,
            .unitId = unit ? unit->unitId : 0,
            .conversion = unit ? unit->conversion() : 1,
            .selectedUnit = shortName(unit),
            .selectedPrice = m_type == BillType::Purchase ? purchasePriceForBatch(batch, unit, m_record)
                                                          : priceForBatch(batch, unit, m_record).value_or(0)};
}

void DraftLine::put(const LineBatch &batch)
{
    m_batches.removeIf([&](const LineBatch &taken) { return taken.batchId() == batch.batchId(); });
    if (batch.selectedQty > 0) m_batches.append(batch);
    const QList<Batch> &all = m_record.batches;
    std::ranges::stable_sort(m_batches, {}, [&](const LineBatch &taken) {
        return std::ranges::find(all, taken.batchId(), &Batch::batchId) - all.begin();
    });
}

QVariantList DraftLine::batchValues() const
{
    QVariantList values;
    for (const LineBatch &batch : m_batches)
        values.append(QVariant::fromValue(batch));
    return values;
}
