#include "cart/draft/bill_draft.h"
#include "cart/picker/product_face.h"
#include "cart/sheets/price_form.h"
#include "core/formats/money.h"
#include "stock/stock_list.h"
#include "testing/testing.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;

// What is weighed or poured out: one gram comes with each scan, and is hardly ever meant.
class LooseGoodsTest : public QObject {
    Q_OBJECT

    enum Id { Goods = 1, Old = 5, Unit = 12, Kilo = 2 };

    static void sell(const QString &unit, double price, bool inBatches)
    {
        StockListDatum goods{
            .stockId = Goods,
            .salePrice = price,
            .purchasePrice = price,
            .productName = u"Sugar"_s,
            .units = {{.unitId = Unit, .isBase = 1, .unitName = unit, .unitShortName = u"U"_s},
                      {.unitId = Kilo, .conversionQty = 1000, .unitName = u"Kilogram"_s}}};
        if (inBatches) {
            goods.trackingType = StockListDatum::Tracking::Batch;
            goods.batches = {{.batchId = Old, .qtyRemaining = 50'000, .batchNumber = u"S1"_s}};
        }
        stock->model()->replaceRows({goods});
    }

private Q_SLOTS:
    void lessThanARupeeIsAskedAbout_data()
    {
        QTest::addColumn<QString>("unit");
        QTest::addColumn<double>("price");
        QTest::addColumn<int>("quantity");
        QTest::addColumn<bool>("isAsked");
        QTest::newRow("a gram") << "Gram" << 0.044 << 1 << true;
        QTest::newRow("almost a rupee's worth") << "GM." << 0.044 << 22 << true;
        QTest::newRow("a rupee's worth") << "gms" << 0.044 << 23 << false;
        QTest::newRow("a millilitre") << " ml " << 0.128 << 1 << true;
        QTest::newRow("saffron") << "Gram" << 250.0 << 1 << false;
        QTest::newRow("free") << "Gram" << 0.0 << 1 << false;
        QTest::newRow("a tablet") << "Tablet" << 0.4 << 1 << false;
        QTest::newRow("a packet whose unit is called so") << "Gram" << 10.0 << 1 << false;
    }
    void lessThanARupeeIsAskedAbout()
    {
        QFETCH(QString, unit);
        QFETCH(double, price);
        QFETCH(int, quantity);
        QFETCH(bool, isAsked);
        for (const auto [type, inBatches] : {std::pair(BillType::Sale, false),
                                             {BillType::Sale, true},
                                             {BillType::Purchase, false},
                                             {BillType::Purchase, true}}) {
            sell(unit, price, inBatches);
            BillDraft draft(type);
            QSignalSpy called(&draft, &BillDraft::quantityCalled);
            const int batch = inBatches ? Old : 0;
            QVERIFY(inBatches ? draft.setBatchQty(Goods, Old, quantity) : draft.setBillQty(Goods, quantity));
            QCOMPARE(draft.line(Goods)->isRefused(batch), isAsked);
            QCOMPARE(draft.requireQuantities(), !isAsked);
            if (isAsked) QCOMPARE(called[0][0].value<QuantityPlace>(), (QuantityPlace{Goods, batch}));
        }
    }

    void aNumberBehindScans_data()
    {
        QTest::addColumn<QString>("unit");
        QTest::addColumn<double>("price");
        QTest::addColumn<QString>("steps"); // "+" is one more, "-" one less, "=2" a typed quantity
        QTest::addColumn<qint64>("quantity");
        QTest::newRow("is all there is") << "Gram" << 0.044 << "+ + 250" << 250LL;
        QTest::newRow("where two grams are worth a rupee") << "Gram" << 0.6 << "+ + 250" << 250LL;
        QTest::newRow("is as many more") << "Gram" << 0.044 << "+ 250 + 250" << 500LL;
        QTest::newRow("is not taken") << "Gram" << 0.044 << "+ + 1.5" << 2LL;
        QTest::newRow("of packets") << "Packet" << 0.5 << "+ + 3" << 3LL;
        QTest::newRow("beside a typed quantity") << "Packet" << 0.5 << "+ =2 500 + 3" << 5LL;
        QTest::newRow("beside one that was corrected") << "Packet" << 0.5 << "+ + + - + 3" << 5LL;
    }
    void aNumberBehindScans()
    {
        QFETCH(QString, unit);
        QFETCH(double, price);
        QFETCH(QString, steps);
        for (const int batch : {0, int(Old)}) {
            sell(unit, price, batch);
            BillDraft draft;
            for (const QString &step : steps.split(u' ')) {
                if (step == u"=2") {
                    QVERIFY(batch ? draft.setBatchQty(Goods, batch, 2) : draft.setBillQty(Goods, 2));
                } else if (step == u"+" || step == u"-") {
                    QVERIFY(draft.step(Goods, step == u"+" ? 1 : -1, batch));
                } else {
                    draft.typedCount()->hear(step);
                }
            }
            QTEST(draft.line(Goods)->quantity(), "quantity");
        }
    }

    void anotherUnitCountsAnew()
    {
        sell(u"Gram"_s, 0.044, false);
        BillDraft draft;
        draft.selectUnitByIndex(Goods, Kilo);
        QVERIFY(draft.setBillQty(Goods, 5) && draft.requireQuantities());
        QVERIFY(draft.selectUnitByIndex(Goods, Unit) && !draft.requireQuantities());
        QVERIFY(draft.setBillQty(Goods, 500) && draft.requireQuantities());
    }

    void noPriceWithoutItsUnit_data()
    {
        QTest::addColumn<QString>("unit");
        QTest::addColumn<QString>("onCard");
        QTest::addColumn<QString>("inSheet");
        QTest::newRow("loose") << "Gram" << u"₹0.16/Gram"_s << "/Gram";
        QTest::newRow("a packet") << "Packet" << u"₹0.16"_s << "";
    }
    void noPriceWithoutItsUnit()
    {
        QFETCH(QString, unit);
        sell(unit, 0.16, false);
        stock->model()->update(Goods, [&](StockListDatum &goods) {
            goods.units.removeLast();
            goods.unitType = unit;
        });
        BillDraft draft;
        QTEST(ProductFace::of(*stock->find(Goods), *draft.line(Goods)).price, "onCard");
        PriceForm form;
        form.setDraft(&draft);
        form.setStockId(Goods);
        QTEST(form.unit(), "inSheet");
    }
};

QUORVAN_TEST(LooseGoodsTest)
#include "tst_loose_goods.moc"
