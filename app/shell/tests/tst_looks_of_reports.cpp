#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfReportsTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void initTestCase()
    {
        // Else there are none on the first of January: a report begins with the year.
        const QJsonObject match{{"bussiness_id", 1}},
            values{{"invoice_date", QDate::currentDate().toString(Qt::ISODate)}};
        m_looks.server().control("edit", {{"table", "bills"}, {"match", match}, {"values", values}});
    }
    void pages_data()
    {
        Looks::tell({
            {"ReportPage-sale", {"click more", "click salereports"}, "reporttopproducts"},
            {"ReportPage-purchase", {"click more", "click purchasereports"}, "reporttopvendors"},
            {"ReportPage-return", {"click more", "click salereturnreports"}, "reportreturnentries"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfReportsTest)
#include "tst_looks_of_reports.moc"
