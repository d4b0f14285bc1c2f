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

        panelNavProvider->push(u"Editor"_s);
        QPointer draft = new BillDraft(BillType::Sale, panelNavProvider->current());
        QCOMPARE(draft->setBillQty(product.stockId, 4), typedPrice.isEmpty());
        if (!typedPrice.isEmpty()) draft->updateSalePrice(product.stockId, typedPrice);
        draft->setBillQty(product.stockId, 4);
        QCOMPARE(draft->itemSubtotal(), amount);
        const BillTerms terms{.totalAmount = amount, .paymentStatus = u"cash"_s, .receivedAmount = amount};
        QCOMPARE(await(InvoiceAdd(draft, terms)), SaveOutcome::Saved);
        QCOMPARE(soldRow()[u"stock_id"], hasStockId ? QJsonValue(product.stockId) : QJsonValue());

        QTRY_VERIFY(stock->complete());
        QVERIFY(await(stock->load()));
        for (const StockListDatum &other : before)
            if (other.stockId != product.stockId)
                QCOMPARE(stock->find(other.stockId)->qtyOnHand, other.qtyOnHand);
    }
};

QUORVAN_TEST(BareGoodsTest)
#include "tst_bare_goods.moc"
