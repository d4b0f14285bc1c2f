#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfSellingTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"NewInvoiceDashboard", {}, "recoverylist"},
            {"PosMoreScreen", {"click more"}, "createparty"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfSellingTest)
#include "tst_looks_of_selling.moc"
