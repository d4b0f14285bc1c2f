#include "business/add_busines_provider.h"
#include "cart/draft/bill_draft.h"
#include "cart/save/invoice_add.h"
#include "core/pages/pages.h"
#include "navigation/panel_navigation_provider.h"
#include "stock/stock_list.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// Of some products a server says less than a sale needs.
class BareGoodsTest : public QObject {
    Q_OBJECT

    StandInServer m_server{{u"--paraphrase"_s}};

    static StockListDatum named(const QString &name)
    {
        return *std::ranges::find(stock->rows(), name, &StockListDatum::productName);
    }
    QJsonObject soldRow()
    {
        const QJsonValue rows = m_server.lastReceived(u"bills/save"_s)[u"fields"][u"products"];
        return QJsonDocument::fromJson(rows.toString().toUtf8())[0].toObject();
    }

    static QPointer<BillDraft> openDraft()
    {
        panelNavProvider->push(u"Editor"_s);
        return new BillDraft(BillType::Sale, panelNavProvider->current());
    }
    static bool save(QPointer<BillDraft> draft)
    {
        const double total = draft->itemSubtotal();
        const BillTerms terms{.totalAmount = total, .paymentStatus = u"cash"_s, .receivedAmount = total};
        return await(InvoiceAdd(draft, terms, false)).outcome == SaveTry::Saved;
    }

private Q_SLOTS:
    void initTestCase()
    {
        for (const QString &name : {u"Editor"_s, u"BillInvoiceScreen"_s})
            Pages::add(name, QUrl(u"qrc:/unseen.qml"_s));
        QVERIFY(signIn());
        QVERIFY(await(business->MyBusineesList()));
        business->setSelectedBusiness(1);
        QVERIFY(await(stock->load()));
    }

    void eachIsSoldAsItself_data()
    {
        QTest::addColumn<QString>("typedPrice");
        QTest::addColumn<double>("amount"); // of four
        QTest::addColumn<bool>("hasStockId");
        QTest::newRow("Rose soap") << "" << 232.0 << false; // its product id is another soap's stock id
        QTest::newRow("Jaggery") << "62.50" << 250.0 << true;
    }

    void eachIsSoldAsItself()
    {
        QFETCH(QString, typedPrice);
        QFETCH(double, amount);
        QFETCH(bool, hasStockId);
        const StockListDatum product = named(QTest::currentDataTag());
        const QList<StockListDatum> before = stock->rows();

        const QPointer draft = openDraft();
        QCOMPARE(draft->setBillQty(product.stockId, 4), typedPrice.isEmpty());
        if (!typedPrice.isEmpty()) draft->updateSalePrice(product.stockId, typedPrice);
        draft->setBillQty(product.stockId, 4);
        QCOMPARE(draft->itemSubtotal(), amount);
        QVERIFY(save(draft));
        QCOMPARE(soldRow()[u"stock_id"], hasStockId ? QJsonValue(product.stockId) : QJsonValue());

        QTRY_VERIFY(stock->complete());
        QVERIFY(await(stock->load()));
        for (const StockListDatum &other : before)
            if (other.stockId != product.stockId)
                QCOMPARE(stock->find(other.stockId)->qtyOnHand, other.qtyOnHand);
    }

    void aUnitABatchAndANumberAreSoldAsThemselves_data()
    {
        QTest::addColumn<double>("amount"); // of one
        QTest::addColumn<QByteArray>("sent");
        QTest::newRow("Ghee 1 l") << 640.0 << R"({"batch": [], "imei_items": [], "stock_reduce_qty": 1})"_ba;
        QTest::newRow("Honey 500 g") << 210.0 << R"({"imei_items": [], "stock_reduce_qty": 1})"_ba;
        QTest::newRow("Mixer grinder")
            << 2400.0 << R"({"batch": [], "imei_items": [{"imei_id": "", "imei_number": "MG-2"}]})"_ba;
    }

    void aUnitABatchAndANumberAreSoldAsThemselves()
    {
        QFETCH(double, amount);
        QFETCH(QByteArray, sent);
        const StockListDatum product = named(QTest::currentDataTag());
        const QPointer draft = openDraft();
        if (product.hasBatches())
            draft->setBatchQty(product.stockId, product.batches[1].batchId, 1);
        else if (product.hasSerialNumbers())
            draft->updateSelectedSerials(product.stockId, {u"MG-2"_s});
        else
            draft->updateqty(product.stockId, true);
        QCOMPARE(draft->itemSubtotal(), amount);
        QVERIFY(save(draft));

        const QJsonObject row = soldRow(), expected = QJsonDocument::fromJson(sent).object();
        for (const QString &key : expected.keys())
            QCOMPARE(row[key], expected[key]);
        QCOMPARE(row.contains(u"unit_id"), product.units[0].unitId > 0);
        QVERIFY(await(stock->load()));
        QCOMPARE(named(QTest::currentDataTag()).qtyOnHand, product.qtyOnHand - 1);
    }
};

QUORVAN_TEST(BareGoodsTest)
#include "tst_bare_goods.moc"
