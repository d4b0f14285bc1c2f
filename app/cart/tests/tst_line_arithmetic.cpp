#include "cart/draft/bill_draft.h"
#include "cart/pieces/lines/line_texts.h"
#include "cart/sheets/price_form.h"
#include "cart/tests/goods.h"
#include "stock/records/batch_figures.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;
using namespace goods;
using enum BillType;

class LineArithmeticTest : public QObject {
    Q_OBJECT

    // "qty 3; unit 2; price 9.5"; of a batch "step 1 -1", "take BATCH QUANTITY UNIT", "repack 1 2", "ask 1
    // 9".
    static void work(BillDraft &draft, int id, const QString &steps)
    {
        for (const QString &step : steps.split(u"; "_s)) {
            const QStringList words = step.split(u' ');
            const auto number = [&](int word) { return words.value(word).toInt(); };
            const QHash<QString, std::function<bool()>> operations{
                {u"+"_s, [&] { return draft.updateqty(id, true); }},
                {u"-"_s, [&] { return draft.updateqty(id, false); }},
                {u"qty"_s, [&] { return draft.setBillQty(id, number(1)); }},
                {u"unit"_s, [&] { return draft.selectUnitByIndex(id, number(1)); }},
                {u"price"_s, [&] { return draft.updateSalePrice(id, words.value(1)); }},
                {u"remove"_s, [&] { return draft.removeItemByProductId(id); }},
                {u"step"_s, [&] { return draft.changeBatchQty(id, number(1), number(2), number(3)); }},
                {u"take"_s, [&] { return draft.setBatchQty(id, number(1), number(2), number(3)); }},
                {u"repack"_s, [&] { return draft.changeBatchUnit(id, number(1), number(2)); }},
                {u"ask"_s, [&] { return draft.updateBatchSalePrice(id, number(1), words.value(2)); }},
                {u"serials"_s, [&] { return draft.updateSelectedSerials(id, words.mid(1)); }}};
            operations[words[0]]();
        }
    }

private Q_SLOTS:
    void initTestCase() { fillStock(); }

    void figures_data()
    {
        QTest::addColumn<BillType>("type");
        QTest::addColumn<int>("product");
        QTest::addColumn<QString>("steps");
        QTest::addColumn<qint64>("quantity");
        QTest::addColumn<qint64>("baseQty");
        QTest::addColumn<double>("amount");
        const auto row = [](const char *name, BillType type, int product, const char *steps, qint64 quantity,
                            qint64 baseQty, double amount) {
            QTest::newRow(name) << type << product << QString::fromUtf8(steps) << quantity << baseQty
                                << amount;
        };
        row("the base unit first", Sale, Biscuits, "+; +", 2, 2, 20);
        row("bought", Purchase, Biscuits, "+; +", 2, 2, 16);
        row("no units", Sale, Loose, "qty 3; -", 2, 2, 199);
        row("down to none", Sale, Loose, "+; -; -", 0, 0, 0);
        row("not below none", Sale, Loose, "-; qty -4; +", 1, 1, 99.5);
        row("boxes", Sale, Biscuits, "qty 3; unit 2", 3, 144, 1380);
        row("boxes bought", Purchase, Biscuits, "unit 2; qty 3", 3, 144, 1200);
        row("a unit without price or size", Sale, Biscuits, "+; unit 3", 1, 1, 11);
        row("a pack without a price", Sale, Biscuits, "unit 2; +; unit 4", 1, 96, 96 * 11);
        row("bought without a price", Purchase, Biscuits, "unit 2; qty 3; unit 4", 3, 288, 288 * 45);
        row("a foreign unit", Sale, Biscuits, "+; unit 9", 1, 1, 10);
        row("nine digits of boxes", Sale, Biscuits, "unit 2; qty 999999999; +", 999'999'999, 47'999'999'952,
            459'999'999'540);
        row("a typed price stays", Sale, Biscuits, "+; price 9.5; +; qty 4", 4, 4, 38);
        row("until another unit", Sale, Biscuits, "+; price 9.5; unit 2", 1, 48, 460);
        row("or the same again", Sale, Biscuits, "+; price 9.5; unit 1", 1, 1, 10);
        row("down and up again", Sale, Biscuits, "unit 2; +; price 450; -; +; remove; +", 1, 48, 450);
        row("no price for what is gone", Sale, Biscuits, "+; -; price 1; +", 1, 1, 10);
        row("given away", Sale, Biscuits, "+; price 0", 1, 1, 0);
        row("never bought for nothing", Purchase, Biscuits, "+; price 0", 1, 1, 45);
        row("nan", Sale, Biscuits, "+; price nan", 1, 1, 0);
        row("inf", Purchase, Biscuits, "+; price inf", 1, 1, 45);

        row("two batches", Sale, Juice, "take 1 2; step 2 1; ask 2 80", 3, 3, 180);
        row("two batches bought", Purchase, Juice, "take 1 2; step 2 1", 3, 3, 86);
        row("its price for the unit", Sale, Juice, "step 1 1 2", 1, 12, 90);
        row("its purchase price for the unit", Purchase, Juice, "step 1 1 2", 1, 12, 60);
        row("twelve times its price", Sale, Juice, "unit 2; step 2 1", 1, 12, 120);
        row("twelve times its purchase price", Purchase, Juice, "step 2 1 2", 1, 12, 72);
        row("the product's purchase price", Purchase, Juice, "step 5 1 2", 1, 12, 75);
        row("ten times the product's", Purchase, Juice, "step 5 1 3", 1, 10, 70);
        row("boxes and pieces", Sale, Juice, "take 2 2 2; take 1 3", 5, 27, 390);
        row("a batch keeps its unit", Sale, Juice, "take 2 2 2; step 2 1 1", 3, 36, 360);
        row("no more than is left", Sale, Juice, "take 1 9 3; step 1 1", 2, 20, 1000);
        row("more is bought than is left", Purchase, Juice, "take 1 9 3; step 1 1", 10, 100, 4000);
        row("the last batch goes", Sale, Juice, "step 1 1; step 1 -1", 0, 0, 0);
        row("expired", Sale, Juice, "step 3 1; repack 3 2", 0, 0, 0);
        row("expired, bought", Purchase, Juice, "step 3 1; repack 3 2", 0, 0, 0);
        row("a negative remainder", Sale, Juice, "step 4 1; step 4 -1; take 4 5", 0, 0, 0);
        row("a negative remainder, bought", Purchase, Juice, "take 4 5", 5, 5, 35);
        row("a unit brings one", Sale, Juice, "repack 2 2", 1, 12, 120);
        row("a unit cuts to what is left", Sale, Juice, "take 2 7; repack 2 2", 3, 36, 360);
        row("but not on a purchase", Purchase, Juice, "take 2 7; repack 2 2", 7, 84, 504);
        row("a unit of which none is left", Sale, Juice, "take 2 7; repack 2 4", 7, 7, 70);
        row("not on the bill either", Sale, Juice, "repack 2 4", 0, 0, 0);
        row("a batch's typed price stays", Sale, Juice, "step 2 1; ask 2 12.5; step 2 1", 2, 2, 25);
        row("until it gets another unit", Sale, Juice, "step 2 1; ask 2 12.5; repack 2 2", 1, 12, 120);
        row("or its own again", Sale, Juice, "step 2 1; ask 2 12.5; repack 2 1", 1, 1, 10);
        row("a batch's nan", Sale, Juice, "step 2 1; ask 2 nan; ask 2 ", 1, 1, 10);
        row("batches count themselves", Sale, Juice, "+; step 2 1; qty 7", 1, 1, 10);
        row("batches of nine digits", Purchase, Juice,
            "take 1 999999999 4; take 2 999999999; take 5 999999999", 2'999'999'997, 49'999'999'950,
            999'999'999.0 * (1920 + 6 + 7));

        row("serial numbers", Sale, Phone, "serials A1 A2 NEW", 3, 3, 354);
        row("blank and repeated ones", Sale, Phone, "serials A1  a1 NEW new", 2, 2, 236);
        row("a sold one", Sale, Phone, "serials A1 gone", 1, 1, 118);
        row("bought back", Purchase, Phone, "serials NEW GONE", 2, 2, 200);
        row("numbers count themselves", Sale, Phone, "+; serials A1; +; qty 5; -", 1, 1, 118);
        row("removed with its numbers", Sale, Phone, "serials A1 A2; remove", 0, 0, 0);
    }

    void figures()
    {
        QFETCH(BillType, type);
        QFETCH(int, product);
        QFETCH(QString, steps);
        QFETCH(qint64, quantity);
        QFETCH(double, amount);
        BillDraft draft(type);
        work(draft, product, steps);

        const DraftLine line = *draft.line(product);
        QCOMPARE(line.quantity(), quantity);
        QTEST(line.baseQty(), "baseQty");
        QCOMPARE(draft.billItems().size(), quantity > 0 ? 1 : 0);
        QCOMPARE(draft.itemSubtotal(), amount);
        if (quantity > 0) QCOMPARE(line.rateForItem(), amount / double(quantity));
    }

    void unitsAreOfferedAtWhatTheyWillCost()
    {
        BillDraft purchase(Purchase);
        LineTexts texts;
        texts.setDraft(&purchase);
        texts.setStockId(Biscuits);
        QStringList prices;
        for (const QVariant &unit : texts.units())
            prices += unit.toMap()[u"price"_s].toString();
        QCOMPARE(prices, (QStringList{u"₹ 400.00/-Box"_s, u"₹ 8.00/-Pc"_s, u"₹ 45.00/-Pack"_s,
                                      u"₹ 4320.00/-Crate"_s}));
    }

    void aLineBeginsWithTheMarkedUnitAndKeepsItsOwn()
    {
        BillDraft sale, purchase(Purchase);
        const auto markBox = [](bool isMarked) {
            stock->model()->update(Biscuits, [=](StockListDatum &biscuits) {
                biscuits.units[0].isDefaultSale = biscuits.units[0].isDefaultPurchase = isMarked;
            });
        };
        markBox(true);
        for (BillDraft *draft : {&sale, &purchase})
            QVERIFY(draft->updateqty(Biscuits, true));
        QCOMPARE(sale.itemSubtotal(), 460);
        QCOMPARE(purchase.itemSubtotal(), 400);
        QCOMPARE(sale.line(Biscuits)->baseQty(), 48);
        markBox(false);
        QVERIFY(sale.updateqty(Biscuits, true));
        QCOMPARE(sale.itemSubtotal(), 920);
    }

    void aPriceIsAskedForTheUnitOfTheLine()
    {
        BillDraft draft;
        PriceForm form;
        form.setDraft(&draft);
        for (const auto &[product, unit] : {std::pair(Biscuits, u"/Box"_s), {Loose, QString()}}) {
            draft.selectUnitByIndex(product, Box);
            form.setStockId(product);
            QCOMPARE(form.unit(), unit);
        }
    }

    void aUnitIsShownWhereItSaysSomething_data()
    {
        QTest::addColumn<BillType>("type");
        QTest::addColumn<int>("inventory");
        QTest::addColumn<int>("units");
        QTest::addColumn<bool>("isShown");
        QTest::newRow("goods") << Sale << 1 << 1 << true;
        QTest::newRow("a dish") << Sale << 2 << 1 << false;
        QTest::newRow("a dish in two sizes") << Sale << 2 << 2 << true;
        QTest::newRow("bought") << Purchase << 2 << 1 << true;
    }
    void aUnitIsShownWhereItSaysSomething()
    {
        QFETCH(BillType, type);
        QFETCH(int, inventory);
        QFETCH(int, units);
        stock->model()->append({{.stockId = 61, .isInventoryManage = inventory, .salePrice = 70}});
        stock->model()->update(61, [=](StockListDatum &dish) {
            dish.units = QList<StockUnit>{{.unitId = 1, .isBase = 1}, {.unitId = 2}}.mid(0, units);
        });
        BillDraft draft(type);
        LineTexts texts;
        texts.setDraft(&draft);
        texts.setStockId(61);
        QTEST(texts.showsUnit(), "isShown");
        stock->model()->remove(61);
    }

    void aBatchIsNotSoldBeforeItHasAPrice()
    {
        StockListDatum unpriced = *stock->find(Juice);
        unpriced.stockId = 60;
        unpriced.salePrice.reset();
        unpriced.batches[1].salePrice.reset();
        stock->model()->append({unpriced});
        BillDraft draft;
        QVERIFY(draft.line(60)->needsPrice() && !draft.setBatchQty(60, Plain, 2));
        QVERIFY(draft.updateSalePrice(60, u"12"_s));
        work(draft, 60, u"take 2 2; step 1 1 2"_s);
        QCOMPARE(draft.itemSubtotal(), 2 * 12 + 90);
        work(draft, 60, u"repack 2 2"_s);
        QCOMPARE(draft.itemSubtotal(), 2 * 12 * 12 + 90);
    }

    void whatABatchHoldsAndIsMarkedWith()
    {
        const StockListDatum &juice = *stock->find(Juice);
        QCOMPARE(availableQtyForBatch(*juice.batch(Priced), juice.unit(Pack)), 2);
        QCOMPARE(availableQtyForBatch(*juice.batch(Priced), nullptr), 25);
        QCOMPARE(availableQtyForBatch(*juice.batch(Oversold), juice.unit(Pack)), -1);
        QCOMPARE(priceForBatch(*juice.batch(Unpriced), nullptr, juice), 11);
        QCOMPARE(priceForBatch({.salePrice = 0}, juice.unit(Box), juice), 12 * 11);
        const StockUnit priced{.conversionQty = 12, .salePrice = 125};
        QCOMPARE(priceForBatch({.salePrice = 0}, &priced, juice), 125);
        QCOMPARE(mrpForBatch(*juice.batch(Priced), juice.unit(Box)), 99);
        QCOMPARE(mrpForBatch(*juice.batch(Priced), juice.unit(Pack)), 550);
        QVERIFY(!mrpForBatch(*juice.batch(Plain), juice.unit(Box)));
    }
};

QUORVAN_TEST(LineArithmeticTest)
#include "tst_line_arithmetic.moc"
