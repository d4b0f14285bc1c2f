#include "catalogue/editor/base_unit.h"
#include "catalogue/editor/last_product.h"

using namespace Qt::StringLiterals;

static const QString unitKey = u"unit_id"_s;

BaseUnit::BaseUnit(ProductDetails *details, PackagingVariants *packaging, Batches *batches, QObject *parent)
    : QObject(parent),
      m_details(details),
      m_packaging(packaging),
      m_batches(batches)
{
    connect(details, &TypedValues::changed, this, &BaseUnit::changed);
    connect(packaging, &EntryList::changed, this, &BaseUnit::changed);
    connect(batches, &EntryList::changed, this, &BaseUnit::changed);
}

void BaseUnit::open(const StockListDatum &record)
{
    m_storedName = record.unitType.text();
    if (!record.stockId) m_usual = lastProduct->unitId;
}

void BaseUnit::follow(const QVariantList &offered)
{
    TypedValues *base = m_packaging->base();
    if (base->text(unitKey).isEmpty()) presetFrom(offered);

    const QString unit = base->text(unitKey);
    const bool isOther = !m_storedName.isEmpty() && unit != base->storedText(unitKey);
    const QString before = std::exchange(m_other, isOther ? unit : QString());
    if (m_other != before) askAnew();
}

// Where there is only one unit, the last product had it, or an old record has only its name, nobody need
// choose it.
void BaseUnit::presetFrom(const QVariantList &offered)
{
    for (const QVariant &offer : offered) {
        const QString id = offer.toMap()[u"value"_s].toString();
        if (m_storedName.isEmpty() ? offered.size() == 1 || id == m_usual
                                   : offer.toMap()[u"label"_s] == m_storedName)
            return m_packaging->base()->preset(unitKey, id);
    }
}

void BaseUnit::askAnew()
{
    const auto ask = [this](TypedValues *values, const QStringList &keys) {
        m_other.isEmpty() ? values->takeBack() : values->askAnew(keys);
    };
    ask(m_details,
        {u"sale_discount"_s, u"wholesale_price"_s, u"min_wholesale_qty"_s, u"qty"_s, u"low_stock_alert"_s});
    for (TypedValues *row : m_packaging->rows()) // a pack costs what it did, but holds another number
        ask(row, row == m_packaging->base() ? QStringList{u"sale_price"_s, u"purchase_price"_s, u"mrp"_s}
                                            : QStringList{u"conversion_qty"_s});
}

bool BaseUnit::isFixed() const
{
    const bool countsBatches = m_details->hasBatches() && m_batches->holdsStored();
    return m_packaging->isFixed() || (countsBatches && !m_packaging->base()->storedText(unitKey).isEmpty());
}
