#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfBillsTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"AllInvoicesScreen", {"open AllInvoicesScreen"}, "allinvoices"},
            {"BillInvoiceScreen", {"open AllInvoicesScreen", "click #SKS-457"}, "#SKS-457"},
            {"SaleReturnCreateBill", {"click more", "click salereturn"}, "selectbillno"},
            {"OriginalBillPickerSheet",
             {"click more", "click salereturn", "click selectbillno"},
             "selectoriginalbill"},
            {"SelectItemsFromBillSheet",
             {"click more", "click salereturn", "click selectbillno", "click ₹323.00"},
             "addselecteditems"},
            {"SaleReturnCreateBill-lines",
             {"click more", "click salereturn", "click selectbillno", "click ₹323.00", "click Rusk 300 g",
              "click addselecteditems"},
             "savecreditnote"},
            {"PurchaseInvoiceCreateBill", {"click more", "click purchaseinvoice"}, "supplierinvoiceno"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfBillsTest)
#include "tst_looks_of_bills.moc"
