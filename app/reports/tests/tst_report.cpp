#include "business/tests/fresh_shop.h"
#include "business/tests/save_bill.h"
#include "reports/report.h"

using namespace Qt::StringLiterals;
using State = Report::State;

class ReportTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    Report m_report;
    static inline const QString sales = u"bills/salereport"_s;

    static QDate march(int day) { return {2024, 3, day}; }

    static int save(int type, int day, int rate, int original = 0)
    {
        return saveBill(type, march(day), rate, original);
    }

    double grossSales() const
    {
        const SaleReportData *data = m_report.data<SaleReportData>();
        return data ? data->summary.totalGrossSales : -1;
    }

    template <typename Figures>
    void compareWithServer(QCoro::Task<bool> (Report::*load)(QDate), const QString &path)
    {
        QVERIFY(await((m_report.*load)(march(3))));
        const QJsonObject asked = m_server.control("requests").toArray().last().toObject();
        QCOMPARE(asked[u"path"], path);
        QCOMPARE(asked[u"fields"], (QJsonObject{{"business_id", "1"}, {"year", "2024"}, {"2024-03-03", ""}}));
        const Reply sent = await(Api::request("report", HttpMethod::get, path, asked[u"fields"].toObject()));
        QCOMPARE(m_report.data<Figures>()->toJson(), sent.body()[u"data"].toObject());
    }

private Q_SLOTS:
    void init()
    {
        QVERIFY(openFreshShop(m_server, 1));
        QVERIFY(save(1, 1, 100) && save(1, 2, 20) && save(2, 3, 3, save(1, 3, 3)) && save(3, 1, 50));
    }

    void eachReportIsReadWhole()
    {
        compareWithServer<SaleReportData>(&Report::GetSaleReport, sales);
        compareWithServer<PurchaseReportData>(&Report::GetPurchaseReport, "bills/purchase/report");
        compareWithServer<SaleReturnReportData>(&Report::GetSaleReturnReport, "bills/salereturn/report");
        compareWithServer<PurchaseReturnReportData>(&Report::GetPurchaseReturnReport,
                                                    "bills/purchasereturn/report");
    }

    void theLastEndDateWinsAndAFailureLeavesNoFigures()
    {
        m_server.control("delay", {{"path", sales}, {"ms", 60'000}, {"times", 2}});
        auto first = m_report.GetSaleReport(march(1));
        auto second = m_report.GetSaleReport(march(3));
        QTRY_COMPARE(m_server.requests(sales), 2);
        QVERIFY(await(m_report.GetSaleReport(march(2))));
        m_server.control("delay", {{"path", sales}, {"ms", 0}});
        QVERIFY(!await(first) && !await(second));
        QCOMPARE(grossSales(), 120);

        m_server.control("fail", {{"path", sales}, {"status", 500}});
        auto failing = m_report.GetSaleReport(march(3));
        QCOMPARE(grossSales(), -1);
        QVERIFY(!await(failing));
        QCOMPARE(m_report.state(), State::Failed);
        QVERIFY(!m_report.failure().isEmpty());
        QCOMPARE(grossSales(), -1);

        QVERIFY(await(m_report.GetSaleReport(march(3))));
        QCOMPARE(grossSales(), 123);
    }

    void anAnswerBelongsToItsKindAndBusiness()
    {
        auto otherKind = m_report.GetPurchaseReport(march(3));
        QVERIFY(await(m_report.GetSaleReport(march(3))));
        QVERIFY(!await(otherKind));
        QCOMPARE(grossSales(), 123);
        business->setSelectedBusiness(2);
        QCOMPARE(grossSales(), -1);

        auto late = m_report.GetSaleReport(march(3));
        endSession();
        QVERIFY(!await(late));
        QVERIFY(!await(m_report.GetSaleReport(march(3)))); // without a business
        QCOMPARE(m_report.state(), State::NotLoaded);
    }

    void oddReplies()
    {
        const QJsonArray gross{"data", "summary", "total_gross_sales"};
        const struct {
            QJsonArray at;
            QJsonValue value;
            State state;
            double grossSales;
        } cases[] = {{gross, 1520.5, State::Loaded, 1520.5},
                     {gross, "1520.50", State::Loaded, 1520.5},
                     {gross, QJsonValue::Null, State::Loaded, 0},
                     {gross, "a lot", State::Failed, -1},
                     {{"data", "summary"}, "none", State::Failed, -1},
                     {{"data", "top_products", 0}, 7, State::Loaded, 123},
                     {{"data"}, QJsonArray(), State::Loaded, -1},
                     {{"success"}, false, State::Loaded, 123},
                     {{"status"}, false, State::Loaded, 123}};
        for (const auto &odd : cases) {
            m_server.control("spoil", {{"path", sales}, {"at", odd.at}, {"value", odd.value}});
            await(m_report.GetSaleReport(march(3)));
            QCOMPARE(m_report.state(), odd.state);
            QCOMPARE(grossSales(), odd.grossSales);
        }
    }

    void aCategoryComesInSeveralForms()
    {
        const QJsonArray sent{"Snacks",
                              QJsonObject{{"name", "Tea"}, {"qty_sold", 3}, {"total_amount", "1250"}}};
        const QList<TopCategory> read = SaleReportData::fromJson({{"top_categories", sent}})->topCategories;
        QCOMPARE(read.size(), 2);
        QVERIFY(read[0].categoryName == u"Snacks" && !read[0].amount);
        QVERIFY(read[1].categoryName == u"Tea" && read[1].itemsSold == 3 && read[1].amount == 1250);
    }

    void eachReturnReportReadsOnlyItsOwnReasons()
    {
        const QJsonArray reasons{QJsonObject{{"percentage", 33.3}}};
        const QJsonObject ofSales{{"return_reason_breakdown", reasons}};
        const QJsonObject ofPurchases{{"return_reasons_breakdown", reasons}};
        QCOMPARE(PurchaseReturnReportData::fromJson(ofPurchases)->returnReasonsBreakdown.value(0).percentage,
                 33.3);
        QVERIFY(PurchaseReturnReportData::fromJson(ofSales)->returnReasonsBreakdown.isEmpty());
        QVERIFY(SaleReturnReportData::fromJson(ofPurchases)->returnReasonBreakdown.isEmpty());
    }
};

QUORVAN_TEST(ReportTest)
#include "tst_report.moc"
