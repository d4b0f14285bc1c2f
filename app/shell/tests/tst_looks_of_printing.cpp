#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfPrintingTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"ReportPage-sale", {"click more", "click salereports"}, "reporttopproducts"},
            {"ReportPage-purchase", {"click more", "click purchasereports"}, "reporttopvendors"},
            {"ReportPage-return", {"click more", "click salereturnreports"}, "reportreturnentries"},
            {"PrinterSettingsScreen", {"click more", "click printersetting"}, "autoprint"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfPrintingTest)
#include "tst_looks_of_printing.moc"
