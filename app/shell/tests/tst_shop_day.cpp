#include "business/add_busines_provider.h"
#include "paper/tests/receipt_reader.h"
#include "scanner/codes.h"
#include "shell/tests/registration.h"
#include "shell/tests/walk.h"
#include "signin/arrival.h"
#include "testing/fake_network_printer.h"

using namespace Qt::StringLiterals;

// The first day of a new shop, from the login to the reports, by real keys and clicks alone.
//
//            bought     sold                                       left
//                at       at   GST   for cash  on credit  UPI  back
//    tea    10   59      118  18 %          2                1     1     8
//    rice   20   84      105   5 %          1          4                15
//    salt   30   15       20                           5     2          23
//    sum       2720                       341        520   158   118
//
// Of the 520, 300 are paid in the evening. The profit is reckoned without taxes: 3 x 50 + 5 x 20 + 7 x 5.
class ShopDayTest : public Walk {
    Q_OBJECT

    TestNetwork m_network;
    std::optional<FakeNetworkPrinter> m_printer;

    static inline const QString tea = u"8901000000017"_s, rice = u"8901000000024"_s,
                                salt = u"8901000000031"_s;

    void awaitBill(const QString &number)
    {
        sees("Invoice ID:|#" + number);
        QTRY_VERIFY(isAtRest());
    }

    void signInForTheFirstTime()
    {
        Arrival::atLogin();
        take({"type 9000000001", "press Return"});
        sees("Please accept the terms and the privacy policy");
        take({"press Space", "press Return"});
        sees("Enter OTP");
        take({"type 123456", "press Return"});
        sees("Start Now");
    }

    void registerTheShop()
    {
        fillRegistration(*m_window);
        m_window->press(Qt::Key_Return);
        sees("Business Under Review");
        m_server.control("business_status", {{"business_id", business->id()}, {"status", 1}});
        m_window->press(Qt::Key_F5);
        sees("New Bill");
    }

    void enterProduct(const QString &name, const QString &sells, const QString &buys, const QString &gst,
                      const QString &code)
    {
        take({"click newproduct"});
        sees("Add Product");
        take({"type " + name, "click Sale price", "type " + sells, "click GST rate", "click " + gst});
        if (!shows("Purchase price")) take({"click Prices and tax", "click Codes"}); // open from then on
        take({"click Purchase price", "type " + buys, "click Barcode", "scan " + code, "click Save"});
        QTRY_VERIFY_WITH_TIMEOUT(shows(name) && !shows("Add Product"), 30'000);
    }

    void enterProducts()
    {
        take({"click Stock"});
        enterProduct("Tea", "118", "59", "GST 18%", tea);
        enterProduct("Rice", "105", "84", "GST 5%", rice);
        enterProduct("Salt", "20", "15", "No GST", salt);
        goHome();
    }

    void buyStock()
    {
        take({"click More", "click Purchase Bill"});
        QTRY_COMPARE(m_window->activeFocusItem()->property("headingtext"), u"Supplier Invoice No."_s);
        take({"type PT-77", "press Return", "press Return", "click Add New Party", "type 9822011111",
              "press Return", "type Pune Traders", "press Return"});
        sees("Party saved");
        take({"press Escape", "press Escape"});
        sees("+91 9822011111");
        for (const auto &[code, quantity] : {std::pair{tea, "10"}, {rice, "20"}, {salt, "30"}})
            take({"scan " + code, "click 1", u"type "_s + quantity, "press Return"});
        QVERIFY(shows("₹ 2720.00"));
        take({"press F9"});
        awaitBill("PUR-1");
        goHome();
    }

    // Without the mouse, up to the next bill.
    void sellForCash()
    {
        take({"press F2", "scan " + tea, "scan " + rice, "scan " + tea, "press F9"});
        sees("Customer Details");
        take({"press Return", "press Return"});
        awaitBill("INV-1");

        take({"press F8"});
        sees("WiFi / Network Printer");
        take({"press Return"});
        sees(m_printer->address() + ":9100");
        take({"press Backtab", "press Return"});
        QTRY_COMPARE(m_printer->jobs.size(), 1);
        const QString paper = readReceipt(m_printer->jobs.first()).texts().join('\n');
        QVERIFY2(paper.contains("NET TOTAL|Rs.341"), qPrintable(paper));

        take({"press F2"});
        sees("ITEMS(0)");
        take({"press Escape"});
    }

    // The first code begins the bill.
    void sellOnCredit()
    {
        awaitBill("INV-1");
        take({"scan " + salt});
        sees("ITEMS(1)");
        take({"click 1", "type 5", "press Return", "scan " + rice, "click 1", "type 4", "press Return",
              "click Change", "click Add New Party", "type 9822022222", "press Return", "type Meena Joshi",
              "press Return"});
        sees("Party saved");
        take({"press Escape", "press Escape"});
        QTRY_VERIFY(shows("Meena Joshi") && shows("₹ 520.00"));
        take({"press F9"});
        awaitBill("INV-2");
    }

    void sellByUpi()
    {
        goHome();
        take({"click More", "click Payment Collection", "type chai@okbank", "press Return"});
        sees("chai@okbank");
        take({"click Close"});
        goHome();
        take({"scan " + tea, "scan " + salt, "scan " + salt, "see ITEMS(2)", "click Cash", "click UPI",
              "press F9"});
        sees("Customer Details");
        take({"click Skip"});
        sees("Payment Confirm");
        QTRY_VERIFY(
            codes::read(m_window->grabWindow(), codes::Kinds::All).contains("pa=chai@okbank&am=158.00"));
        take({"click Payment Confirm"});
        awaitBill("INV-3");
        QTRY_VERIFY(!shows("Balance Due")); // as soon as the bill is read again
    }

    void takeBackATea()
    {
        goHome();
        take({"click More", "click Sale Return", "press Return"});
        sees("INV-1 · Walk In Customer");
        take({"type INV-1", "press Return"});
        sees("Add Selected Items");
        take({"type Tea", "press Down", "press -", "press Return"});
        QTRY_VERIFY(isAtRest() && shows("₹ 118.00"));
        take({"press F9"});
        awaitBill("SR-1");
    }

    void collectADue()
    {
        goHome();
        take({"click Meena Joshi", "click Collect Payment", "click Select Invoice", "click #INV-2  •  *",
              "press Escape", "press Tab", "type 300", "press Tab", "press Down", "press Down",
              "press Return", "click Save Payment", "see ₹220.00 to get"});
    }

    void comparesWithTheReckoning()
    {
        goHome();
        take({"see Pune Traders|9822011111|₹2720.00", "see Meena Joshi|9822022222|₹220.00"});
        take({"click Stock", "see Tea|₹118.00|Qty: 8 Piece", "see Rice|₹105.00|Qty: 15 Piece",
              "see Salt|₹20.00|Qty: 23 Piece"});
        take({"click Meena Joshi", "see Total Sales (1 Bills)|₹520.00|₹220.00 to get",
              "see Overdue Invoices|₹220.00"});
        take({"click More", "click Sale Reports", "see Total Gross Sales|₹1,019", "see Total Net Profit|₹285",
              "see Received: ₹799", "see Tax & Discounts|₹79", "see Cash Sales|₹641", "see UPI/QR|₹158",
              "see Customer Dues|₹220"});
        take({"click Purchase Reports", "see Total Purchases|₹2,720", "see Pending Dues|₹2,720",
              "see Stock Received|60 Products", "see Input Tax (GST)|₹170"});
        take({"click Sale Return Reports", "see Total Returned Value|1 Vouchers|₹118",
              "see Cash Refunded|₹118", "see Restocked|1 Units"});
    }

private Q_SLOTS:
    void initTestCase()
    {
        m_window.emplace(QSize(1280, 900));
        m_printer.emplace(m_network.address(50));
    }

    void cleanupTestCase() { close(); }

    void fromTheLoginToTheReports()
    {
        for (const auto part :
             {&ShopDayTest::signInForTheFirstTime, &ShopDayTest::registerTheShop, &ShopDayTest::enterProducts,
              &ShopDayTest::buyStock, &ShopDayTest::sellForCash, &ShopDayTest::sellOnCredit,
              &ShopDayTest::sellByUpi, &ShopDayTest::takeBackATea, &ShopDayTest::collectADue,
              &ShopDayTest::comparesWithTheReckoning}) {
            (this->*part)();
            if (QTest::currentTestFailed()) return;
        }
    }
};

QUORVAN_TEST(ShopDayTest)
#include "tst_shop_day.moc"
