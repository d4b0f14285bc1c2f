#include "shell/tests/looks.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// The server knows who signs in, and has nothing else to tell.
class LooksOfFailedLoadsTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void initTestCase()
    {
        for (const auto &path :
             {u"product/*"_s, u"bills*"_s, u"bussiness/party*"_s, u"bussiness/billing*"_s, u"pos*"_s,
              u"report*"_s, u"invoice-settings"_s, u"common/payment_methods"_s, u"common/gst_slabs"_s})
            m_looks.server().control(u"fail"_s, {{"path", path}, {"status", 500}, {"times", 100'000}});
    }
    void pages_data()
    {
        constexpr int restaurant = 2;
        Looks::tell({
            {"Failed-home", {}, "retry"},
            {"Failed-sale", {"click newinvoice"}, "retry"},
            {"Failed-bills", {"open AllInvoicesScreen"}, "retry"},
            {"Failed-bill",
             {R"(open BillInvoiceScreen {"orderId": "ORD-000488", "fromCreate": true})"},
             "billsavedunseen"},
            {"Failed-parties", {"click ledger"}, "retry"},
            {"Failed-products", {"click stockin"}, "retry"},
            {"Failed-report", {"click more", "click salereports"}, "retry"},
            {"Failed-settings", {"click more", "click common_setting"}, "retry"},
            {"Failed-floor", {"click Tables"}, "retry", restaurant},
            {"Failed-kitchen", {"click Kitchen"}, "retry", restaurant},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfFailedLoadsTest)
#include "tst_looks_of_failed_loads.moc"
