// What a key costs in the search of a shop of 100,000 products, without the view.
#include "stock/finding/stock_search.h"
#include "core/storage/data_folder.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include "testing/test_services.h"
#include <QApplication>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

static QList<StockListDatum> products(int count)
{
    const QStringList names{u"Basmati rice"_s, u"Sunflower oil"_s, u"तूर दाल"_s, u"Washing powder"_s,
                            u"Neem soap"_s};
    QList<StockListDatum> records(count);
    for (int id = 1; StockListDatum & record : records) {
        record.stockId = id;
        record.productName = u"%1 %2"_s.arg(names[id % names.size()]).arg(id);
        record.sku = u"MANY-%1"_s.arg(id);
        record.barcode = QString::number(8901000000000 + id++);
        record.hsn = id % names.size() ? u"340119"_s : u"100630"_s;
    }
    return records;
}

int main(int argc, char **argv)
{
    QApplication application(argc, argv);
    const QTemporaryDir folder;
    DataFolder::use(folder.path());
    registerTestServices();
    stock->model()->replaceRows(products(100'000));

    const QString word = u"sunflower"_s;
    const QByteArray folded = SearchTexts::folded(word);
    const SearchTexts *texts = stock->searchTexts();
    volatile int matches = 0;
    const double pass = timeOf([&] {
        int count = 0;
        for (int row = 0; row < texts->count(); ++row)
            count += texts->holds(row, folded);
        matches = count;
    });

    for (const QString &text : {word, u"100630"_s}) { // the latter is a tax number
        StockSearch search;
        double slowest = 0;
        const auto press = [&](qsizetype before, qsizetype after) {
            const auto type = [&](qsizetype length) {
                search.setQuery(text.left(length));
                search.meantRow();
            };
            slowest = std::max(slowest, timeAfter([&] { type(before); }, [&] { type(after); }));
        };
        for (qsizetype typed = 0; typed < text.size(); ++typed) {
            press(typed, typed + 1);
            press(typed + 1, typed);
        }
        std::printf("the slowest key of typing and deleting %s, in ms: %.1f\n", qPrintable(text),
                    slowest / 1e6);
        printRatio("that key to one plain pass over all search texts", slowest, pass);
    }
    appContainer.clear();
}
