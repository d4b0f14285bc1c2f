#include "cart/pieces/sums/charge_taxes.h"

using namespace Qt::StringLiterals;

ChargeTaxes::ChargeTaxes(QObject *parent) : QObject(parent)
{
    connect(homeProvider->gstSlabs(), &ListLoader::stateChanged, this, &ChargeTaxes::changed);
    homeProvider->gstSlabs()->loadOnce();
}

QVariantList ChargeTaxes::slabs() const
{
    QVariantList slabs;
    for (const GstSlab &slab : homeProvider->gstSlabs()->rows())
        slabs.append(QVariantMap{{u"id"_s, slab.id}, {u"label"_s, slab.label}});
    return slabs;
}

GstSlab ChargeTaxes::slab(int id) const
{
    const GstSlab *slab = homeProvider->gstSlabs()->find(id);
    return slab ? *slab : GstSlab();
}
