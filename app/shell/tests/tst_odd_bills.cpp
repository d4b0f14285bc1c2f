/*
 * Lists the requests about bills, parties, payments and UPI IDs, with the page that shows each
 * answer and, where opening it is not enough, an action that sends the request. The list goes to
 * tell() and is played by tryOut(), both from OddReplies. The actions rely on initTestCase()
 * having loaded stock and bills and switched off two till settings, because they look up bill 2
 * and sell by a single scan. All rows share one server and one session's data, so what one row
 * adds is there for the next.
 */
#include "bills/bill_list.h"
#include "business/common_provider.h"
#include "business/tests/till_settings.h"
#include "core/pages/page_kinds.h"
#include "parties/defaulters.h"
#include "parties/due_party_list.h"
#include "parties/party_list.h"
#include "payments/payments.h"
#include "reports/report.h"
#include "shell/tests/odd_replies.h"
#include "stock/stock_list.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// What the server tells a shop of its bills, customers and payments, in an odd way.
class OddBillsTest : public OddReplies {
    Q_OBJECT

    Report m_report;
    // How many UPI IDs were added so far, which gives each new one a name of its own.
    int m_upiIds = 0;

    void payPartOfADue()
    {
        const InvoiceBill *bill = billList->find(2);
        // Bill 2 has to be in the list that initTestCase() loaded; the payment below reads through
        // this pointer.
        QVERIFY(bill);
        // The amount is read from the bill at each call, so it follows earlier payments once the
        // list shows them. A bill without a known balance gives 0.
        payments->paymentadd({.partyId = 1,
                              .paymentMode = 1,
                              .paymentDate = u"2025-03-07"_s,
                              .shares = {{2, 1, bill->balanceDueAmount.value_or(0)}}});
    }

    void sell()
    {
        // A fresh page for each sale, so that no line of an earlier one is left. The scan has to
        // wait for rest, or it could arrive before the page takes it.
        reopen(page(u"NewInvoiceTab"_s));
        QVERIFY(comesToRest());
        m_window->scan(u"KIR-001"_s);
        QVERIFY(m_window->click(u"Save Bill"_s));
    }

    void addUpiId()
    {
        // Repeats the letter as often as the counter says: the first ID is shopx@bank, the third
        // shopxxx@bank. No two calls send the same ID.
        const QString name(++m_upiIds, u'x');
        await(tillSettings->upiIds()->UPIAdd(u"shop%1@bank"_s.arg(name)));
    }

public:
    OddBillsTest() : OddReplies(Bills) {}

private Q_SLOTS:
    void initTestCase()
    {
        arrive();
        // sell() scans and clicks Save Bill and answers nothing in between, so printing and the
        // walk-in setting are off for the whole run.
        QVERIFY(saveTillSettings({{PosSettings::PrintBill, false}, {PosSettings::AskForWalkIn, false}}));
        QVERIFY(await(stock->load()) && await(billList->load()));
    }
    void cleanup() { closeAll(); }

    void anOddReplyDoesNoHarm_data()
    {
        // Made by hand instead of being looked up, so the account page can open whatever the party
        // list holds. Its ID 1 is the party that payPartOfADue() pays for.
        const DuePartyListDatum ramesh{.id = 1, .partyName = u"रमेश पाटील"_s};
        const auto account = page("RecoveryDashboard", {{"party", QVariant::fromValue(ramesh)}});
        const auto upi = sheet("PaymentCollection");
        // The report rows share ReportPage and differ only in this argument, which the page
        // receives as a plain int.
        const auto ofReport = [](PageType type) { return QVariantMap{{"pageType", int(type)}}; };
        tell({
            {"M POST bills/save", [] {}, [this] { sell(); }},
            {"J GET bills", page("AllInvoicesScreen")},
            {"J GET bills/getbill/{key}", [] {},
             [this] { reopen(page("BillInvoiceScreen", {{"orderId", "ORD-000002"}})); }},
            {"J GET bills/salereport", page("ReportPage", ofReport(PageType::SaleReport))},
            {"J GET bills/purchase/report", page("ReportPage", ofReport(PageType::PurchaseReport))},
            {"J GET bills/salereturn/report", page("ReportPage", ofReport(PageType::SaleReturnReport))},
            {"J GET bills/purchasereturn/report", [] {},
             [this] { m_report.GetPurchaseReturnReport(QDate::currentDate()); }},
            {"M POST bussiness/invoice_list", account, [this] { payPartOfADue(); }},
            {"M POST bussiness/party/list", page("PartyListScreen")},
            {"M POST bussiness/party/save", page("PartyListScreen"),
             [] { partyList->partysave({.partyName = u"Asha"_s, .contactNumber = u"9000000001"_s}); }},
            {"M POST bussiness/party/due-list", [] {}, [] { duePartyList->load(); }},
            {"J GET bills/getledger", account},
            {"J GET bills/payment/list", account},
            {"M POST bills/payment/add", account, [this] { payPartOfADue(); }},
            {"J GET common/payment_methods", page("PayRecovery", {{"partyId", 1}}),
             [] { tillSettings->paymentMethods()->load(); }},
            {"J GET upi_ids", upi, [] { tillSettings->upiIds()->load(); }},
            {"J POST upi_ids", upi, [this] { addUpiId(); }},
            {"J DELETE upi_ids/{id}", upi,
             [this] {
                 // last() must not be called on an empty list, so an ID is added, and awaited,
                 // before the last one is deleted.
                 addUpiId();
                 tillSettings->upiIds()->DeleteUPI(tillSettings->upiIds()->rows().last().id);
             }},
            {"J PATCH upi_ids/{id}/default", upi,
             [] { tillSettings->upiIds()->SetUPIDefault(tillSettings->upiIds()->rows().last().id); }},
            {"J GET tessam/defaulter/market_check", account,
             [] { defaulters->check_defaltor_status(u"9876543211"_s); }},
        });
    }
    void anOddReplyDoesNoHarm() { tryOut(); }
};

QUORVAN_TEST(OddBillsTest)
#include "tst_odd_bills.moc"
