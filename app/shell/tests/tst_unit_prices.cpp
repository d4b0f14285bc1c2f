#include "cart/draft/bill_draft.h"
#include "catalogue/labels/barcode_label.h"
#include "core/formats/money.h"
#include "restaurant/order/order_line.h"
#include "stock/stock_list.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// A product costs the same at the counter, at a table and on its label.
class UnitPricesTest : public QObject {
    Q_OBJECT

    enum Unit { Piece = 1, Box };

    static std::optional<double> priceOf(const QString &text)
    {
        return text == u"-" ? std::nullopt : std::optional(text.toDouble());
    }

private Q_SLOTS:
    void whatABoxOfTwelveCosts_data()
    {
        QTest::addColumn<QString>("prices"); // of the product, its piece and its box; "-": none
        QTest::addColumn<QString>("cost");   // empty: it is asked for
        QTest::newRow("its own") << "10 10 110"
                                 << "110.00";
        QTest::newRow("0") << "10 10 0"
                           << "120.00";
        QTest::newRow("none") << "10 10 -"
                              << "120.00";
        QTest::newRow("the product's, not the piece's") << "11 10 -"
                                                        << "132.00";
        QTest::newRow("only the piece has one") << "- 10 -"
                                                << "120.00";
        QTest::newRow("only the piece has more than 0") << "0 10 0"
                                                        << "120.00";
        QTest::newRow("only the box has one") << "- - 110"
                                              << "110.00";
        QTest::newRow("none at all") << "- - -"
                                     << "";
        QTest::newRow("0 where nobody has said it") << "- 0 0"
                                                    << "";
        QTest::newRow("free on purpose") << "0 0 0"
                                         << "0.00";
    }
    void whatABoxOfTwelveCosts()
    {
        QFETCH(QString, prices);
        QFETCH(QString, cost);
        const QStringList of = prices.split(u' ');
        stock->model()->replaceRows({StockListDatum{
            .stockId = 1,
            .salePrice = priceOf(of[0]),
            .units = {
                {.unitId = Piece, .isBase = 1, .salePrice = priceOf(of[1])},
                {.unitId = Box, .conversionQty = 12, .isDefaultSale = true, .salePrice = priceOf(of[2])}}}});

        BillDraft draft;
        const bool isSold = draft.updateqty(1, true);
        QCOMPARE(isSold ? Money::text(draft.itemSubtotal()) : QString(), cost);
        const OrderLine order = *OrderLine::fromMenu({1, Box});
        QCOMPARE(order.isPriced ? Money::text(order.price) : QString(), cost);
        QCOMPARE(BarcodeLabel::of(*stock->find(1), 1).price.remove(u"₹ "_s), cost);
    }
};

QUORVAN_TEST(UnitPricesTest)
#include "tst_unit_prices.moc"
