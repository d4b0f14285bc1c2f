#include "business/add_busines_provider.h"
#include "cart/draft/bill_draft.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "stock/stock_list.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// From the product picker to the editor and to the bills, in the main screen.
class EditedProductsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;

private Q_SLOTS:
    void anOpenBillKeepsItsLineAndTheNextHasTheNewPrice()
    {
        TestWindow window({1280, 900});
        QVERIFY(signIn());
        QTRY_VERIFY_WITH_TIMEOUT(business->id() && !window.find("Setting up your account"), 30'000);
        QVERIFY(await(stock->load()));
        const int rice = 1; // 120 with 5 %
        BillDraft open, next;
        open.setBillQty(rice, 1);

        panelNavProvider->push(u"InvoiceProductList"_s, {{"stockType", int(AddBusinesProvider::StockEdit)}});
        QTRY_VERIFY(window.find("Basmati rice"));
        window.type("basmati");
        QTRY_VERIFY(!window.find("Onions"));
        QVERIFY(window.click("Edit") && window.click("120"));
        window.press(Qt::Key_A, Qt::ControlModifier);
        window.type("130");
        QVERIFY(window.click("Prices and tax"));
        window.grabWindow(); // lays out what has been unfolded
        QVERIFY(window.click("GST rate") && window.click("GST 3%"));
        QTRY_VERIFY(window.activeFocusItem()->property("isOpen") == false);
        QVERIFY(window.click("Save"));
        QTRY_VERIFY(!window.find("Save") && !openDialogs->waiting());

        next.setBillQty(rice, 1);
        QCOMPARE(open.itemSubtotal(), 120);
        QCOMPARE(open.line(rice)->record().gstPercent, 5);
        QCOMPARE(next.itemSubtotal(), 130);
        QCOMPARE(next.line(rice)->record().gstPercent, 3);

        QVERIFY(window.click("Delete"));
        QTRY_VERIFY(window.find("Delete this product?"));
        QVERIFY(window.click("Delete"));
        QTRY_VERIFY(!stock->find(rice) && !window.find("Delete this product?"));
        QCOMPARE(open.itemSubtotal(), 120);
        endSession();
    }
};

QUORVAN_TEST(EditedProductsTest)
#include "tst_edited_products.moc"
