#include "shell/tests/looks.h"
#include "testing/testing.h"

// The first day: nothing to list yet.
class LooksOfEmptyShopTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        const int shop = 4;
        QList<Look> looks{
            {"Empty-home", {}, "nobillsyet"},
            {"Empty-sale", {"click newinvoice"}, "noitemsadded"},
            {"Empty-bills", {"open AllInvoicesScreen"}, "allinvoices"},
            {"Empty-parties", {"click ledger"}, "addnewparty"},
            {"Empty-products", {"click stockin"}, "noproductsyet"},
            {"Empty-report", {"click more", "click salereports"}, "reportperiod"},
            {"Empty-floor", {"open RestroTable"}, "floorrunning"},
            {"Empty-kitchen", {"open KitchenDisplayScreen"}, "Kitchen"},
        };
        for (Look &look : looks) {
            look.business = shop;
            look.visitor = Look::Starter;
        }
        Looks::tell(looks);
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfEmptyShopTest)
#include "tst_looks_of_empty_shop.moc"
