#include "business/tests/till_settings.h"
#include "cart/scanning/bill_scanner.h"
#include "core/storage/pref_utils.h"
#include "dialogs/top_sheet.h"
#include "navigation/panel_navigation_provider.h"
#include "parties/party_list.h"
#include "stock/stock_list.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// Code, Tab, quantity, or code, quantity, Enter, for a whole bill. What the server then has is what was
// typed.
class TypedQuantitiesTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::optional<TestWindow> m_window;

    QList<int> add(int count, int batches)
    {
        const QJsonValue added =
            m_server.control(u"add_products"_s, {{"business_id", 1}, {"count", count}, {"batches", batches}});
        QList<int> ids(count);
        std::iota(ids.begin(), ids.end(), added[u"first_stock_id"].toInt());
        return ids;
    }
    void enter(int quantity)
    {
        m_window->type(QString::number(quantity));
        m_window->press(Qt::Key_Return);
    }
    void scan(int stockId) { m_window->scan(stock->find(stockId)->barcode); }
    void takeOfTheSecondBatch(int quantity)
    {
        const auto isTyping = [this] {
            return topSheet() && m_window->activeFocusItem()->inherits("QQuickTextInput");
        };
        QTRY_VERIFY(isTyping());
        m_window->lookFirst();
        m_window->press(Qt::Key_Return); // which chooses none
        QVERIFY(isTyping());
        m_window->press(Qt::Key_Down);
        enter(quantity);
        QTRY_VERIFY(!topSheet());
    }

private Q_SLOTS:
    void cleanup()
    {
        endSession();
        m_window.reset();
    }

    void theyAllReachTheServer_data()
    {
        QTest::addColumn<QString>("page");
        QTest::addColumn<QSize>("size");
        QTest::addColumn<bool>("isGrid");
        QTest::addColumn<bool>("byTab");
        const QSize wide(1366, 768), narrow(400, 800);
        QTest::newRow("sale, wide") << u"NewInvoiceTab"_s << wide << true << true;
        QTest::newRow("sale, without Tab") << u"NewInvoiceTab"_s << wide << true << false;
        QTest::newRow("sale, wide, as a list") << u"NewInvoiceTab"_s << wide << false << true;
        QTest::newRow("sale, narrow") << u"NewInvoiceTab"_s << narrow << true << true;
        QTest::newRow("purchase, narrow") << u"PurchaseInvoiceCreateBill"_s << narrow << true << true;
    }
    void theyAllReachTheServer()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        QFETCH(QString, page);
        QFETCH(QSize, size);
        QFETCH(bool, isGrid);
        QFETCH(bool, byTab);
        m_server.control(u"reset"_s);
        PrefUtils::setIsGridView(isGrid);
        m_window.emplace(size);
        QVERIFY(signIn());
        QTRY_VERIFY_WITH_TIMEOUT(m_window->find(u"#SKS-4"_s), 30'000);
        const QList<int> inBatches = add(3, 2);
        const QList<int> all = add(8, 0) + inBatches + add(9, 0);
        QVERIFY(await(stock->load()) && await(partyList->load()));
        QVERIFY(saveTillSettings({{PosSettings::AskForWalkIn, false}}));
        panelNavProvider->push(page);
        QTRY_VERIFY(BillScanner::onTop());
        BillDraft *draft = BillScanner::onTop()->draft();
        const bool isPurchase = draft->editingBillType() == BillType::Purchase;
        if (isPurchase) draft->setSelectedParty(partyList->rows().first());
        if (isPurchase) m_window->type(u"B77"_s); // the number of the supplier's bill

        QHash<int, int> before, typed;
        for (const int id : all)
            before[id] = int(stock->find(id)->qtyOnHand);
        for (const int id : all) {
            const int quantity = typed[id] = 2 + int(typed.size());
            const bool isInBatches = inBatches.contains(id);
            scan(id);
            if (isInBatches) takeOfTheSecondBatch(byTab ? 1 : quantity);
            if (byTab) {
                m_window->press(Qt::Key_Tab);
                m_window->type(QString::number(quantity));
            } else if (!isInBatches) {
                enter(quantity);
            }
        }
        scan(all[4]);
        ++typed[all[4]];
        for (const int id : all)
            QCOMPARE(draft->line(id)->quantity(), typed[id]);
        m_window->press(Qt::Key_F9);
        QTRY_COMPARE(m_server.requests(u"bills/save"_s), 1);
        QTRY_VERIFY(!BillScanner::onTop());

        QVERIFY(await(stock->load()));
        for (const int id : all)
            QCOMPARE(stock->find(id)->qtyOnHand, before[id] + (isPurchase ? 1 : -1) * typed[id]);
        for (const int id : inBatches)
            QCOMPARE(stock->find(id)->batches[0].qtyRemaining, 50);
    }
};

QUORVAN_TEST(TypedQuantitiesTest)
#include "tst_typed_quantities.moc"
