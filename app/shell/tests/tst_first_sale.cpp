#include "business/tests/till_settings.h"
#include "cart/scanning/bill_scanner.h"
#include "dialogs/top_sheet.h"
#include "shell/tests/walk.h"

using namespace Qt::StringLiterals;

// Right after a start, on a slow line, the same keys do the same as later.
class FirstSaleTest : public Walk {
    Q_OBJECT

    void slowDown(int ms) { m_server.control(u"delay"_s, {{u"path"_s, u"*"_s}, {u"ms"_s, ms}}); }

private Q_SLOTS:
    void initTestCase() { QTest::failOnWarning(QRegularExpression(u"\\.qml"_s)); }
    void init()
    {
        m_server.control(u"reset"_s);
        openHome();
        QVERIFY(saveTillSettings({{PosSettings::AskForWalkIn, true}}));
        close();
        slowDown(800);
        openHome();
    }
    void cleanup()
    {
        slowDown(0);
        close();
    }

    void hisCustomerIsFoundByKeys()
    {
        take({"press F2", "press Tab", "press Tab", "press Return", "type imran", "press Return"});
        QTRY_VERIFY2(BillScanner::onTop() && BillScanner::onTop()->draft()->selectedParty().id == 2,
                     qPrintable(m_window->read()));
    }

    void behindTheWaitForHisFirstGoodsANumberIsHowMany()
    {
        close();
        slowDown(0);
        const auto hold = [this](int ms) {
            m_server.control(u"delay"_s, {{u"path"_s, u"product/stock/list"_s}, {u"ms"_s, ms}});
        };
        hold(60'000);
        openHome();
        take({"press F2", "type basmati", "press Return"});
        QTRY_VERIFY(openDialogs->waiting());
        hold(0);
        QTRY_VERIFY(!openDialogs->waiting());
        m_window->type(u"3"_s);
        QTRY_COMPARE(BillScanner::onTop()->draft()->billItems().value(0).quantity(), 3);
    }

    void entersBehindTheSaveAreForTheSheetThatAsksWhoBuys()
    {
        take({"press F2", "scan KIR-001", "press F9", "press Return", "press Return"});
        QTRY_COMPARE(m_server.requests(u"bills/save"_s), 1);
        QVERIFY(!topSheet());
    }
};

QUORVAN_TEST(FirstSaleTest)
#include "tst_first_sale.moc"
