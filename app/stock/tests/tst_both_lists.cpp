#include "stock/both_lists.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;
using Ids = QList<int>;

class BothListsTest : public QObject {
    Q_OBJECT

    static constexpr int pageSize = 2;

    static ListPage pageWith(const Ids &ids, int page)
    {
        QJsonArray products;
        for (const int id : ids.mid((page - 1) * pageSize, pageSize))
            products += QJsonObject{{"stock_id", id}};
        return {products, products.size() == pageSize};
    }

private Q_SLOTS:
    void eachPageIsReadOnce_data()
    {
        QTest::addColumn<Ids>("till");
        QTest::addColumn<Ids>("tables");
        QTest::addColumn<QString>("asked"); // type and page
        QTest::addColumn<int>("taken");
        QTest::addColumn<Ids>("onlyForTill"); // as far as the server tells
        QTest::newRow("not told apart")
            << Ids{1, 2, 3, 4, 5} << Ids{1, 2, 3, 4, 5} << "1:1 2:1 1:2 1:3" << 5 << Ids();
        QTest::newRow("no products") << Ids() << Ids() << "1:1 2:1" << 0 << Ids();
        QTest::newRow("told apart") << Ids{1, 2, 3} << Ids{3, 4, 5} << "1:1 2:1 1:2 2:2" << 6 << Ids{1, 2};
        QTest::newRow("the same first page") << Ids{1, 2, 3} << Ids{1, 2} << "1:1 2:1 1:2 2:2" << 5 << Ids{3};
        QTest::newRow("only dishes") << Ids() << Ids{1} << "1:1 2:1" << 1 << Ids();
        QTest::newRow("only goods") << Ids{1, 2, 3} << Ids() << "1:1 2:1 1:2" << 3 << Ids{1, 2, 3};
    }

    void eachPageIsReadOnce()
    {
        QFETCH(Ids, till);
        QFETCH(Ids, tables);
        QFETCH(Ids, onlyForTill);
        BothLists lists;
        for (int load = 0; load < 2; ++load) {
            QStringList asked;
            qsizetype taken = 0;
            for (int page = 1, hasNext = true; hasNext; ++page) {
                const auto [type, ofType] = lists.placeOf(page);
                asked += u"%1:%2"_s.arg(int(type)).arg(ofType);
                const Ids &all = type == PosType::Till ? till : tables;
                const ListPage taking = lists.take(page, pageWith(all, ofType), int(all.size()));
                taken += taking.entries->size();
                hasNext = taking.hasNext;
                QVERIFY(page < 9);
            }
            QTEST(asked.join(' '), "asked");
            QTEST(int(taken), "taken");
        }
        for (const int id : till + tables) {
            const bool isForTables = !lists.forTables() || lists.forTables()->contains(id);
            QCOMPARE(isForTables, !onlyForTill.contains(id));
            if (!till.contains(id)) QCOMPARE(lists.typeOf(id), PosType::Tables);
        }
    }
};

QUORVAN_TEST(BothListsTest)
#include "tst_both_lists.moc"
