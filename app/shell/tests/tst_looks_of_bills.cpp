#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfBillsTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void initTestCase() // any bill can be returned, whichever it is at this time of the day
    {
        m_looks.server().control("edit", {{"table", "bills"},
                                          {"match", QJsonObject{{"return_status", 1}}},
                                          {"values", QJsonObject{{"return_status", {}}}}});
    }
    void pages_data()
    {
        Looks::tell({
            {"AllInvoicesScreen", {"open AllInvoicesScreen"}, "allinvoices"},
            {"BillInvoiceScreen", {"open AllInvoicesScreen", "click #SKS-*"}, "SALE INVOICE"},
            {"SaleReturnCreateBill", {"click more", "click salereturn"}, "selectbillno"},
            {"OriginalBillPickerSheet",
             {"click more", "click salereturn", "click selectbillno"},
             "selectoriginalbill"},
            {"SelectItemsFromBillSheet",
             {"click more", "click salereturn", "click selectbillno", "click SKS-*"},
             "addselecteditems"},
            {"SaleReturnCreateBill-lines",
             {"click more", "click salereturn", "click selectbillno", "click SKS-*",
              "click uncategorizeditem", "click addselecteditems"},
             "savecreditnote"},
            {"PurchaseInvoiceCreateBill", {"click more", "click purchaseinvoice"}, "supplierinvoiceno"},
            {"ItemBatchNo-purchase",
             {"click more", "click purchaseinvoice", "click billadditem", "type Cheese", "press Return"},
             "newbatch"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfBillsTest)
#include "tst_looks_of_bills.moc"
