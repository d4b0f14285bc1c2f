#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfBusinessTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"BusinessUnderReview", {}, "underreviewdesc", 3},
            {"SupportTicket", {"click needhelpcontactsupport"}, "ticketsubject", 3},
            {"InvoiceRegistrer", {"click more", "click businessedit"}, "bd"},
            {"InvoiceIntroScreen", {}, "startnow", 1, Look::NewOwner},
            {"InvoiceRegistrer-first",
             {"open InvoiceIntroScreen", "click startnow"},
             "bd",
             1,
             Look::NewOwner},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfBusinessTest)
#include "tst_looks_of_business.moc"
