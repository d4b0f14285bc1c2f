#include "catalogue/labels/barcode_label.h"
#include "core/formats/money.h"
#include "stock/records/stock_list_datum.h"

using namespace Qt::StringLiterals;

BarcodeLabel BarcodeLabel::of(const StockListDatum &product, int copies)
{
    return {.stockId = product.stockId,
            .name = product.fullName(),
            .price = product.salePrice ? u"₹ "_s + Money::price(*product.salePrice) : QString(),
            .code = codeOf(product),
            .copies = copies};
}

QString BarcodeLabel::codeOf(const StockListDatum &product)
{
    const QString barcode = product.barcode.trimmed();
    return barcode.isEmpty() ? product.sku.trimmed() : barcode;
}

int copiesOf(const BarcodeLabels &labels)
{
    qint64 sum = 0;
    for (const BarcodeLabel &label : labels)
        sum += label.copies;
    return int(std::min<qint64>(sum, INT_MAX));
}

QString namesOf(const BarcodeLabels &labels)
{
    constexpr int most = 5;
    QStringList names;
    for (const BarcodeLabel &label : labels.mid(0, most))
        names += label.name;
    if (labels.size() > most) names += u"… (+%1)"_s.arg(labels.size() - most);
    return names.join(u", ");
}
