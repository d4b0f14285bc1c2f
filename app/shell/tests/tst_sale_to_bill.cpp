#include "bills/get_bill.h"
#include "business/tests/till_settings.h"
#include "cart/scanning/bill_scanner.h"
#include "core/clock.h"
#include "core/formats/money.h"
#include "paper/tests/receipt_reader.h"
#include "printing/printers/saved_printers_store.h"
#include "scanner/codes.h"
#include "shell/tests/walk.h"
#include "stock/stock_list.h"
#include "testing/fake_network_printer.h"

using namespace Qt::StringLiterals;

// From the sale's editor to the paper, in the main screen.
class SaleToBillTest : public Walk {
    Q_OBJECT

    TestNetwork m_network;
    std::optional<FakeNetworkPrinter> m_printer;

    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    QString printed() { return readReceipt(m_printer->jobs.value(0)).texts().join('\n'); }

    void writeSaleOf500()
    {
        Clock::stopAt(Clock::now() + 1000); // no double click
        panelNavProvider->push(u"NewInvoiceTab"_s);
        QTRY_VERIFY(shows("ITEMS(0)"));
        const auto rice = std::ranges::find(stock->rows(), u"KIR-001"_s, &StockListDatum::sku); // 120
        const auto oil = std::ranges::find(stock->rows(), u"KIR-004"_s, &StockListDatum::sku);  // 145
        BillDraft *draft = BillScanner::onTop()->draft();
        draft->setBillQty(rice->stockId, 3);
        draft->setBillQty(oil->stockId, 1);
        click("Round Off");
        m_window->type("-5");
    }

private Q_SLOTS:
    void init()
    {
        m_server.control("reset");
        openHome();
        QVERIFY(await(stock->load()));
        QVERIFY(saveTillSettings({{PosSettings::AskForWalkIn, false}, {PosSettings::PrintBill, true}}));
        m_printer.emplace(m_network.address(50));
        savedPrintersStore->upsert(SavedPrinter::onNetwork("Counter", m_printer->address()));
        writeSaleOf500();
    }

    void cleanup() { close(); }

    void aCashSaleIsShownAndPrintedOnce()
    {
        click("Save Bill");
        QTRY_VERIFY_WITH_TIMEOUT(printed().contains("NET TOTAL|Rs.500"), 30'000);
        QVERIFY(shows("#SKS-5"));

        m_window->resize(400, 900); // another layout is no new opening
        QTRY_VERIFY(shows("Back") && shows("#SKS-5") && !openDialogs->waiting());
        QCOMPARE(m_server.requests("bills/getbill/10"), 1);
        QCOMPARE(m_printer->jobs.size(), 1);
    }

    void aUpiSaleAsksForTheRestAndPrintsWhenItIsPaid()
    {
        click("Cash");
        click("UPI");
        QTRY_COMPARE(openDialogs->sheets()->rowCount(), 0);
        click("Received Amount");
        QTRY_VERIFY(shows("Received in Cash"));
        m_window->type("200");
        click("Save Bill");
        QTRY_VERIFY_WITH_TIMEOUT(shows("Payment Confirm"), 30'000);
        QTRY_COMPARE(codes::read(m_window->grabWindow(), codes::Kinds::All),
                     "upi://pay?pa=sharmakirana@okbank&am=300.00&cu=INR&tn=PaymentFor_SKS-5");
        QCOMPARE(m_printer->jobs.size(), 0);

        click("Payment Confirm");
        QTRY_VERIFY_WITH_TIMEOUT(printed().contains("NET TOTAL|Rs.500"), 30'000);
        QVERIFY(!printed().contains("Scan & Pay"));
        QVERIFY(shows("#SKS-5") && !shows("Balance Due") && !shows("Scan & Pay (UPI)"));

        const Bill saved = await(getgetbill(10)).value();
        QStringList paid;
        for (const Bill::Payment &payment : saved.payments)
            paid << payment.paymentMode + u' ' + Money::text(payment.amount);
        paid.sort();
        QCOMPARE(paid, (QStringList{"Cash 200.00", "UPI 300.00"}));
    }
};

QUORVAN_TEST(SaleToBillTest)
#include "tst_sale_to_bill.moc"
