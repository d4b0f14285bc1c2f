#include "stock/finding/piece_count.h"
#include "stock/finding/stock_codes.h"
#include "stock/stock_list.h"
#include "testing/testing.h"
#include <QRandomGenerator>

using namespace Qt::StringLiterals;
using enum CodeMatching;

class StockCodesTest : public QObject {
    Q_OBJECT

    static int found(const QString &code, CodeMatching matching)
    {
        const StockListDatum *record = stockCodes->find(code, matching);
        return record ? record->stockId : 0;
    }

private Q_SLOTS:
    void matching_data()
    {
        QTest::addColumn<QString>("code");
        QTest::addColumn<int>("forgiving");
        QTest::addColumn<int>("exact");
        QTest::newRow("barcode") << "8901" << 2 << 2;
        QTest::newRow("a part") << "890" << 0 << 0;
        QTest::newRow("leading 0") << "08901" << 0 << 0;
        QTest::newRow("prefix and blank scanned") << "sku-ab12 " << 3 << 0;
        QTest::newRow("the first in the list") << "SKU-AB12" << 3 << 4;
        QTest::newRow("capitals") << "AB12" << 3 << 0;
        QTest::newRow("prefix stored") << "77" << 5 << 0;
        QTest::newRow("blanks stored") << "SKU-77" << 5 << 5;
        QTest::newRow("empty") << " " << 0 << 0;
        QTest::newRow("only the prefix") << "SKU-" << 0 << 6;
    }
    void matching()
    {
        QFETCH(QString, code);
        QFETCH(int, forgiving);
        QFETCH(int, exact);
        stock->model()->replaceRows({{.stockId = 1},
                                     {.stockId = 2, .sku = u"RICE"_s, .barcode = u"8901"_s},
                                     {.stockId = 3, .sku = u"ab12"_s},
                                     {.stockId = 4, .barcode = u"SKU-AB12"_s},
                                     {.stockId = 5, .sku = u" SKU-77 "_s},
                                     {.stockId = 6, .sku = u"SKU-"_s}});
        QCOMPARE(found(code, Forgiving), forgiving);
        QCOMPARE(found(code, Exact), exact);
    }

    void aNumberIsOneOfPiecesUnlessItIsACode_data()
    {
        QTest::addColumn<QString>("code");
        QTest::addColumn<QString>("typed");
        QTest::addColumn<int>("count");
        const auto row = [](const char *code, const char *typed, int count) {
            QTest::addRow("%s, %s", code, typed)
                << QString::fromUtf8(code) << QString::fromUtf8(typed) << count;
        };
        row("8901", "150", 150);
        row("8901", "१५", 15);
        row("8901", "1500", 1500);
        row("8901", "8901", 0);
        for (const char *typed : {"015", "1.5", "15a", "-1", "0", ""})
            row("8901", typed, 0);
        row("12", "9", 9);
        row("12", "12", 0);
        row("१२", "12", 0);
        row("012", "15", 15);
        row("SKU-15", "15", 15);
        row("A1", "15", 15);
    }
    void aNumberIsOneOfPiecesUnlessItIsACode()
    {
        QFETCH(QString, code);
        QFETCH(QString, typed);
        stock->model()->replaceRows({{.stockId = 1}, {.stockId = 2, .sku = code, .barcode = u"8901"_s}});
        QTEST(readTyped(typed, 4).pieces, "count");
    }

    void theIndexFollowsEveryChangeOfTheList()
    {
        QRandomGenerator random(1);
        const auto code = [&] { return QString::number(random.bounded(40)); };
        auto *list = stock->model();
        list->clear();
        for (int id = 1; id < 600; ++id) {
            const StockListDatum record{.stockId = id, .sku = code(), .barcode = code()};
            const int row = random.bounded(std::max(list->count(), 1));
            QList<StockListDatum> rows = list->rows();
            switch (rows.size() < 20 ? 0 : random.bounded(6)) {
            case 0:
                list->mergeRows({record});
                break;
            case 1:
                list->insert(row, record);
                break;
            case 2:
                list->replace(row, record);
                break;
            case 3:
                list->removeAt(row);
                break;
            case 4:
                rows.move(row, 3), list->replaceRows(rows);
                break;
            case 5:
                rows.removeLast(), std::ranges::shuffle(rows, random), list->replaceRows(rows);
                break;
            }
            rows = list->rows();
            for (int number = 0; number < 40; ++number) {
                const QString wanted = QString::number(number);
                const auto first = std::ranges::find_if(rows, [&](const StockListDatum &row) {
                    return row.sku == wanted || row.barcode == wanted;
                });
                QCOMPARE(found(wanted, Forgiving), first == rows.end() ? 0 : first->stockId);
            }
        }
    }
};

QUORVAN_TEST(StockCodesTest)
#include "tst_stock_codes.moc"
