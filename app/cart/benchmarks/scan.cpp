// What a scan costs, from the code to the line, in a shop of 100,000 products and in one of 1,000.
#include "cart/scanning/bill_scanner.h"
#include "stock/stock_codes.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include <QCoreApplication>

using namespace Qt::StringLiterals;

static QString barcode(int id)
{
    return QString::number(8'900'000'000'000 + id);
}

static double scanning(int products)
{
    QList<StockListDatum> records;
    for (int id = 1; id <= products; ++id)
        records.append({.stockId = id, .salePrice = 10, .sku = u"SKU-A%1"_s.arg(id), .barcode = barcode(id)});
    stock->model()->replaceRows(records);
    const double first = timeOf([] { stockCodes->find(barcode(1), CodeMatching::Exact); }, 1);
    std::printf("making the index of %d products in one go, in ms: %.1f\n", products, first / 1e6);

    BillDraft draft;
    BillScanner scanner(&draft);
    const auto scans = [&] {
        for (int line = 0; line < 20; ++line)
            scanner.handleScannedCode(barcode(products - line * (products / 20)), BillScanner::Source::Hand);
        if (draft.billItems().size() != 20) qFatal("a product was not found");
    };
    return timeOf(scans, 501);
}

int main(int count, char **arguments)
{
    const QCoreApplication application(count, arguments);
    printRatio("a scan with 100,000 products to one with 1,000", scanning(100'000), scanning(1000));
    appContainer.clear();
}
