// A scan in the sale's editor, beside the products, from the code's first key until its line is drawn: in a
// large shop and a small one, and on a long bill and a short one.
#include "navigation/panel_navigation_provider.h"
#include "stock/finding/stock_codes.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include "testing/sign_in.h"
#include "testing/window_benchmark.h"

using namespace Qt::StringLiterals;

constexpr int Lines = 10;

static QString nameOf(int product)
{
    return u"Product %1"_s.arg(product);
}

static QString barcodeOf(int product)
{
    return QString::number(8'900'000'000'000 + product);
}

static void fillShop(int products)
{
    QList<StockListDatum> records;
    for (int id = 1; id <= products; ++id)
        records.append({.stockId = id,
                        .salePrice = 10,
                        .productName = nameOf(id),
                        .sku = u"SKU-A%1"_s.arg(id),
                        .barcode = barcodeOf(id)});
    stock->model()->replaceRows(records);
    stockCodes->find(barcodeOf(products), CodeMatching::Exact); // makes its index, else in idle moments
}

static double scanning(TestWindow &window, int products, int linesBefore = 0)
{
    panelNavProvider->reset();
    QTest::qWait(1000); // a sooner one would be a double click
    panelNavProvider->push(u"NewInvoiceTab"_s);
    if (!QTest::qWaitFor([] { return !stock->loading(); }, 30'000)) qFatal("no stock"); // it is read again
    fillShop(products);

    for (int product = 1; product <= linesBefore; ++product)
        window.scan(barcodeOf(product));

    int scanned = 0;
    const auto settle = [] { QTest::qWait(400); }; // the line before
    const auto scan = [&] {
        const int product = products - scanned++ * (products / Lines);
        window.scan(barcodeOf(product));
        drawNow(window);
        if (!window.find(nameOf(product))) qFatal("a line is missing");
    };
    return timeAfter(settle, scan, Lines);
}

int main(int count, char **arguments)
{
    const WindowBenchmark program(count, arguments);
    TestWindow window;
    if (!signIn() || !QTest::qWaitFor([] { return stock->complete(); }, 30'000)) qFatal("no shop");

    std::vector<double> few, many;
    for (int round = 0; round < 7; ++round) {
        few.push_back(scanning(window, 1000));
        many.push_back(scanning(window, 100'000));
    }
    printRatio("a scan until its line is drawn, 100,000 products against 1,000", median(many), median(few),
               1.1);
    std::printf("in ms: %.1f\n", median(many) / 1e6);

    std::vector<double> early, late;
    for (int round = 0; round < 5; ++round) {
        early.push_back(scanning(window, 2000, 5));
        late.push_back(scanning(window, 2000, 150));
    }
    printRatio("the same on a bill of 150 lines against one of 5", median(late), median(early), 1.2);
    std::printf("in ms: %.1f\n", median(late) / 1e6);
}
