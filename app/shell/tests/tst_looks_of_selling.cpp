#include "shell/tests/looks.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class LooksOfSellingTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void initTestCase()
    {
        // Stores the bills, and doesn't say so.
        m_looks.server().control(u"fail"_s, {{"path", "bills/save"}, {"status", 0}, {"times", 100'000}});
    }
    void pages_data()
    {
        Looks::tell({
            {"NewInvoiceDashboard", {}, "recoverylist"},
            {"PosMoreScreen", {"click more"}, "createparty"},
            {"NewInvoiceTab", {"click newinvoice"}, "noitemsadded"},
            {"NewInvoiceTab-lines",
             {"click newinvoice", "type Sugar", "press Return", "type Floor", "press Return", "type Onion",
              "press Return"},
             "savebill"},
            {"NewInvoiceTab-credit",
             {"click newinvoice", "type Sugar", "press Return", "click changeparty", "click Anjali Kulkarni"},
             "saveoncredit"},
            {"InvoiceProductList", {"click stockin"}, "edit"},
            {"ItemBatchNo",
             {"click newinvoice", "type Cheese", "press Return", "type 2", "press Return", "type Cheese",
              "press Return"},
             "selectbatch"},
            {"ItemSerialNo", {"click newinvoice", "type Mixer", "press Return"}, "selectserial"},
            {"PaymentModeSheet", {"click newinvoice", "click cash"}, "billpaymentmode"},
            {"PartyListScreen-pick", {"click newinvoice", "click changeparty"}, "Anjali Kulkarni"},
            {"ClosedBillPage", // the last one, for it stays in the strip
             {"click newinvoice", "type Sugar", "press Return", "click changeparty", "click Anjali Kulkarni",
              "click saveoncredit"},
             "yesitissaved"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfSellingTest)
#include "tst_looks_of_selling.moc"
