#include "catalogue/editor/product_details.h"
#include "business/add_busines_provider.h"
#include "catalogue/codes/scan_qr.h"
#include "catalogue/codes/sku.h"
#include "catalogue/editor/last_product.h"
#include "catalogue/form/typed_day.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "stock/finding/found.h"

using namespace Qt::StringLiterals;

static const QString skuKey = u"sku"_s, inventoryKey = u"is_inventory_manage"_s;

bool ProductDetails::isTaxed()
{
    return business->selectedBusiness().isGstRegistered();
}

static int firstSubCategory()
{
    const CategoryMapping *first = found(business->selectedBusiness().categoryMappings,
                                         &CategoryMapping::type, int(CategoryMapping::SubCategory));
    return first ? first->categoryId : 0;
}

QString ProductDetails::slabOf(double gstPercent, double cessPercent)
{
    return u"%1+%2"_s.arg(gstPercent, 0, 'f', 2).arg(cessPercent, 0, 'f', 2);
}

ProductDetails::ProductDetails(QObject *parent) : TypedValues(parent)
{
    connect(this, &TypedValues::changed, this, &ProductDetails::check);
    connect(&m_barcode, &Barcode::asked, this, &ProductDetails::check);
}

void ProductDetails::open(const ProductRecord &record)
{
    const StockListDatum &listed = record.listed;
    m_stockId = listed.stockId;
    const bool hasSlab = m_stockId || !isTaxed();
    m_barcode.open(m_stockId);
    TypedValues::open({
        {u"product_name"_s, listed.productName},
        {u"variant_name"_s, listed.variantName},
        {u"description"_s, record.description},
        {skuKey, listed.sku},
        {u"barcode"_s, listed.barcode},
        {u"hsn"_s, listed.hsn.text()},
        {u"product_type"_s, listed.isService() ? u"2"_s : u"1"_s},
        {u"food_type"_s, typedNumber(listed.foodType)},
        {inventoryKey, !m_stockId || listed.isStockKept() ? u"1"_s : u"2"_s},
        {u"iskot_allow"_s, m_stockId ? typedNumber(listed.iskotAllow) : u"1"_s}, // a new dish is cooked
        {u"sub_category_id"_s, typedNumber(m_stockId ? listed.subCategoryId : firstSubCategory())},
        {u"menu_label_id"_s, typedUnlessZero(record.menuLabelId)},
        {u"tracking_type"_s, listed.toJson().value(u"tracking_type").toString()},
        {u"sale_discount"_s, typedUnlessZero(record.saleDiscount)},
        {u"wholesale_price"_s, typedUnlessZero(record.wholesalePrice)},
        {u"min_wholesale_qty"_s, typedUnlessZero(record.minWholesaleQty)},
        {u"gst_slab"_s, hasSlab ? slabOf(listed.gstPercent, listed.cessPercent) : lastProduct->gstSlab},
        {u"qty"_s, m_stockId ? typedNumber(listed.qtyOnHand) : QString()},
        {u"stock_date"_s, QDate::currentDate().toString(Qt::ISODate)},
        {u"low_stock_alert"_s, typedUnlessZero(listed.lowStockAlert)},
    });
}

QJsonObject ProductDetails::form() const
{
    QJsonObject form;
    for (const QString &key : m_stockId ? changes().keys() : values().keys())
        if (m_stockId || !text(key).isEmpty()) form.insert(key, text(key));

    if (const QStringList rates = form.take(u"gst_slab").toString().split(u'+'); rates.size() == 2) {
        form.insert(u"gst_percent"_s, rates[0]);
        form.insert(u"cess_percent"_s, rates[1]);
    }
    if (hasQuantity() && form.contains(u"tracking_type")) form.insert(u"qty"_s, text(u"qty"_s));
    for (const auto key :
         {u"sale_discount", u"wholesale_price", u"min_wholesale_qty", u"qty", u"low_stock_alert"})
        if (form.contains(key)) form.insert(key, typedNumber(form.value(key).toString().toDouble()));

    for (const QString &key : form.keys())
        if (!isShown(key)) form.remove(key);
    form.remove(u"stock_date");
    if (form.contains(u"qty")) form.insert(u"stock_date"_s, text(u"stock_date"_s));
    return form;
}

bool ProductDetails::isShown(const QString &key) const
{
    if (key == u"food_type" || key == u"iskot_allow") return isFood();
    if (key == u"tracking_type" || key == u"low_stock_alert") return isStockKept();
    return key != u"qty" || hasQuantity();
}

void ProductDetails::setService(bool service)
{
    if (service == isService()) return;
    if (service) m_inventoryOfGoods = text(inventoryKey);
    set(inventoryKey, service ? u"2"_s : m_inventoryOfGoods);
    set(u"product_type"_s, service ? u"2"_s : u"1"_s);
}

bool ProductDetails::isFood()
{
    return std::ranges::any_of(business->selectedBusiness().categoryMappings,
                               [](const CategoryMapping &own) { return own.isFoodTypeAllow == u"1"; });
}

void ProductDetails::check()
{
    QVariantMap faults;
    for (const QString &key : missing())
        if (isShown(key)) faults.insert(key, qsTr("entrymissing"));
    for (const QString &key : {u"product_name"_s, u"gst_slab"_s})
        if (text(key).isEmpty()) faults.insert(key, qsTr("entrymissing"));
    if (!m_checkedSkus.value(text(skuKey), true)) faults.insert(skuKey, qsTr("skutaken"));
    if (hasQuantity() && !TypedDay::isDay(text(u"stock_date"_s)))
        faults.insert(u"stock_date"_s, qsTr("notaday"));
    if (const QString fault = m_barcode.fault(); !fault.isEmpty()) faults.insert(u"barcode"_s, fault);
    setFaults(faults);
    Q_EMIT skuChecked();
}

QCoro::Task<void> ProductDetails::scanAndCheck(QString key)
{
    if (co_await scanInto(this, key) && key == skuKey) checkSku();
}

QCoro::Task<void> ProductDetails::generate()
{
    if (std::exchange(m_isMakingSku, true)) co_return;
    Q_EMIT skuChecked();
    const QPointer self = this;
    const QString before = text(skuKey), sku = co_await generateSku();
    if (!self) co_return;
    m_isMakingSku = false;
    Q_EMIT skuChecked();
    if (sku.isEmpty()) co_return utils::showWarning(qsTr("skunotmade"));
    if (text(skuKey) != before) co_return; // the user was faster
    set(skuKey, sku);
    checkSku();
}

// Without an answer the save decides.
QCoro::Task<void> ProductDetails::askForSku()
{
    const QPointer self = this;
    const QString sku = text(skuKey);
    if (sku.isEmpty()) co_return;
    const std::optional<bool> isFree = co_await isSkuAvailable(sku, m_stockId);
    if (!self || !isFree) co_return;
    m_checkedSkus.insert(sku, *isFree);
    check();
}
