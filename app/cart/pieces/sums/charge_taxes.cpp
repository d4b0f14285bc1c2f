#include "cart/pieces/sums/charge_taxes.h"

using namespace Qt::StringLiterals;

ChargeTaxes::ChargeTaxes(QObject *parent) : QObject(parent)
{
    connect(taxRates->gstSlabs(), &ListLoader::stateChanged, this, &ChargeTaxes::changed);
    taxRates->gstSlabs()->loadOnce();
}

QVariantList ChargeTaxes::slabs() const
{
    QVariantList slabs;
    for (const GstSlab &slab : taxRates->gstSlabs()->rows())
        slabs.append(QVariantMap{{u"id"_s, slab.id}, {u"label"_s, slab.label}});
    return slabs;
}

GstSlab ChargeTaxes::slab(int id) const
{
    const GstSlab *slab = taxRates->gstSlabs()->find(id);
    return slab ? *slab : GstSlab();
}
