#include "catalogue/editor/product_offers.h"
#include "business/add_busines_provider.h"
#include "business/home_provider.h"
#include "core/translation_service.h"
#include "navigation/panel_navigation_provider.h"
#include "stock/menu_labels/menu_labels.h"
#include "stock/unit_master_list.h"

using namespace Qt::StringLiterals;

static std::array<ListLoader *, 3> lists()
{
    return {unitMasterList.operator->(), taxRates->gstSlabs(), menuLabels.operator->()};
}

static void offer(QVariantList &offers, const QString &value, const QString &label)
{
    if (std::ranges::none_of(offers, [&](const QVariant &item) { return item.toMap()[u"value"_s] == value; }))
        offers.append(QVariantMap{{u"value"_s, value}, {u"label"_s, label}});
}

ProductOffers::ProductOffers(QObject *parent) : QObject(parent)
{
    for (const ListLoader *list : lists())
        connect(list, &ListLoader::stateChanged, this, &ProductOffers::changed);
    load();
}

void ProductOffers::open(const StockListDatum &product)
{
    m_product = product;
    Q_EMIT changed();
}

void ProductOffers::load()
{
    for (ListLoader *list : lists())
        list->loadOnce();
}

bool ProductOffers::loading() const
{
    return std::ranges::any_of(lists(), &ListLoader::loading);
}

bool ProductOffers::failed() const
{
    return std::ranges::any_of(lists(), &ListLoader::lastFailed);
}

QVariantList ProductOffers::units() const
{
    QVariantList offers;
    for (const UniListDatum &unit : unitMasterList->rows())
        if (unit.isMapped()) offer(offers, typedNumber(unit.id), unit.unitName);
    for (const StockUnit &unit : m_product.units)
        offer(offers, typedNumber(unit.unitId), unit.unitName);
    return offers;
}

QCoro::Task<void> ProductOffers::openUnits(QPointer<TypedValues> row)
{
    const QVariantList before = units();
    const QVariant ticked = co_await panelNavProvider->push(u"UnitList"_s);
    QStringList added;
    for (const QVariant &unit : ticked.toList())
        added.append(typedNumber(unit.value<UniListDatum>().id));
    for (const QVariant &unit : before)
        added.removeAll(unit.toMap()[u"value"_s].toString());
    if (row && added.size() == 1) row->set(u"unit_id"_s, added.first());
}

QVariantList ProductOffers::gstSlabs() const
{
    QVariantList offers;
    for (const GstSlab &slab : taxRates->gstSlabs()->rows())
        offer(offers, ProductDetails::slabOf(slab.gstPercent, slab.cessPercent), slab.label);
    offer(offers, ProductDetails::slabOf(m_product.gstPercent, m_product.cessPercent),
          typedNumber(m_product.gstPercent + m_product.cessPercent) + u'%');
    return offers;
}

QVariantList ProductOffers::categories() const
{
    QVariantList offers;
    for (const CategoryMapping &category : business->selectedBusiness().categoryMappings)
        if (category.type == CategoryMapping::SubCategory)
            offer(offers, typedNumber(category.categoryId), category.name);
    return offers;
}

QVariantList ProductOffers::labels() const
{
    QVariantList offers;
    offer(offers, u""_s, qsTr("nochoice"));
    for (const MenuListDatum &label : menuLabels->rows())
        offer(offers, typedNumber(label.id), label.labelName);
    return offers;
}
