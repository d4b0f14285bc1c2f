#include "bills/get_bill.h"
#include "business/tests/till_settings.h"
#include "cart/scanning/bill_scanner.h"
#include "dialogs/top_sheet.h"
#include "dialogs/troubles.h"
#include "shell/tests/walk.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

// A sale by UPI whose code nobody has scanned when the next customer comes.
class CodesOfSalesTest : public Walk {
    Q_OBJECT

    static inline const QString eggs = u"890100000006"_s, confirm = u"Payment Confirm"_s,
                                ofFirst = u"SKS-5: ₹120.00 by UPI not collected"_s;

    static QStringList lines()
    {
        QStringList lines;
        if (const BillScanner *scanner = BillScanner::onTop())
            for (const DraftLine &line : scanner->draft()->billItems())
                lines += u"%1 %2"_s.arg(line.quantity()).arg(line.record().productName);
        return lines;
    }
    void sellRiceByUpi()
    {
        take({"press F2", "see ITEMS(0)", "scan KIR-001", "see ITEMS(1)", "click cash", "click UPI"});
        m_window->press(Qt::Key_F9);
    }
    void showCode()
    {
        QTRY_VERIFY(m_window->find(u"F7"_s) && m_window->find(u"F7"_s)->isEnabled());
        m_window->press(Qt::Key_F7);
        sees(confirm);
    }

private Q_SLOTS:
    void initTestCase() { QTest::failOnWarning(QRegularExpression(u"\\.qml"_s)); }
    void init()
    {
        m_server.control(u"reset"_s);
        openHome();
        QVERIFY(await(stock->load()) && saveTillSettings({{PosSettings::AskForWalkIn, false}}));
    }
    void cleanup() { close(); }

    void itMakesWayForHimAndStandsInTheStrip_data()
    {
        QTest::addColumn<QStringList>("steps");
        QTest::addColumn<bool>("wasShown");
        QTest::newRow("he scans") << QStringList{"scan "_L1 + eggs} << true;
        QTest::newRow("F2") << QStringList{"press F2", "type eggs", "press Return"} << true;
        QTest::newRow("before the bill is saved") << QStringList{"scan "_L1 + eggs} << false;
    }
    void itMakesWayForHimAndStandsInTheStrip()
    {
        QFETCH(QStringList, steps);
        QFETCH(bool, wasShown);
        if (!wasShown) m_server.pause();
        sellRiceByUpi();
        if (wasShown) sees(confirm);
        take(steps);
        if (!wasShown) m_server.resume();
        QTRY_COMPARE(lines().join(u'|'), u"1 Eggs"_s);
        QTRY_COMPARE(troubles->text(), ofFirst);
        QVERIFY(!topSheet());

        m_server.control(u"add_bills"_s, {{u"stock_id"_s, 4}, {u"count"_s, 20}}); // meanwhile
        showCode();
        QVERIFY(m_window->click(confirm));
        QTRY_COMPARE(troubles->text(), QString());
        QCOMPARE(await(fetchBill(u"5"_s)).bill->balanceDueAmount, 0);
        QCOMPARE(lines().join(u'|'), u"1 Eggs"_s);
        m_window->scan(eggs);
        QTRY_COMPARE(lines().join(u'|'), u"2 Eggs"_s);
    }

    void overHisBillItMakesWayAsWell()
    {
        sellRiceByUpi();
        sees(confirm);
        m_window->press(Qt::Key_F9); // once too often
        QVERIFY(m_window->find(confirm));
        m_window->scan(eggs);
        QTRY_COMPARE(troubles->text(), ofFirst);
        showCode();
        m_window->scan(eggs);
        QTRY_COMPARE(lines().join(u'|'), u"2 Eggs"_s);
        QTRY_COMPARE(troubles->text(), ofFirst);
        showCode();
        m_window->press(Qt::Key_F9);
        QTRY_COMPARE(m_server.requests(u"bills/save"_s), 2);
        QCOMPARE(troubles->text(), ofFirst);
    }
};

QUORVAN_TEST(CodesOfSalesTest)
#include "tst_codes_of_sales.moc"
