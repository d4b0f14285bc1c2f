#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfPartiesTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"PartyListScreen", {"click ledger"}, "Anjali Kulkarni"},
            {"ContactList", {"click more", "click createparty", "click contacts"}, "contactnot"},
            {"InvoicePersonDetails",
             {"click ledger", "click addnewparty", "click gstaddressBillingTerms"},
             "partyname"},
            {"RecoveryDashboard", {"click ledger", "click Anjali Kulkarni"}, "totalnetdue"},
            {"RecoveryDashboard-payments",
             {"click ledger", "click Anjali Kulkarni", "click paymenthistory"},
             "totalnetdue"},
            {"PayRecovery", {"click ledger", "click Anjali Kulkarni", "click collect_payment_form"}, "savep"},
            {"PayRecovery-bills",
             {"click ledger", "click Anjali Kulkarni", "click collect_payment_form", "press Return",
              "press Down", "press Space", "press Down", "press Space", "press Down", "press Space",
              "press Escape"},
             "paymentsum"},
            {"PayRecovery-one", {"click ledger", "click Anjali Kulkarni", "click takepayment"}, "savep"},
            {"PaymentCollection", {"click more", "click paymentcollection"}, "upimanageids"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfPartiesTest)
#include "tst_looks_of_parties.moc"
