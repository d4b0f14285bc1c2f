#include "business/tests/fresh_shop.h"
#include "business/tests/save_bill.h"
#include "core/clock.h"
#include "core/formats/money.h"
#include "core/pages/page_kinds.h"
#include "core/translation_provider.h"
#include "navigation/root_navigator.h"
#include "reports/bodies/bodies.h"
#include "reports/report.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

class ReportPageTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::optional<TestWindow> m_window;
    static inline const QString sales = u"bills/salereport"_s, gross = u"Total Gross Sales"_s;
    static inline const QString noSales = u"No sale report data available for this period."_s;

    static int save(int type, int rate, int original = 0)
    {
        return saveBill(type, QDate::currentDate(), rate, original);
    }
    static void open(PageType type) { rootNavigator->push(u"ReportPage"_s, {{"pageType", int(type)}}); }
    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text)
    {
        Clock::stopAt(Clock::now() + 1000); // no double click
        QVERIFY2(m_window->click(text), qPrintable(text));
    }
    void spoil(const QJsonArray &at, const QJsonValue &value)
    {
        m_server.control("spoil", {{"path", sales}, {"at", at}, {"value", value}});
    }
    static QString texts(const ReportBlock &block)
    {
        return (QStringList{block.label, block.detail, block.value, block.note} + block.pills).join(u'|');
    }

private Q_SLOTS:
    void init()
    {
        QVERIFY(openFreshShop(m_server, 1));
        m_window.emplace(QSize(400, 720));
    }
    void cleanup()
    {
        rootNavigator->reset();
        endSession();
        m_window.reset();
    }

    void eachReportShowsTheServersFigures_data()
    {
        QTest::addColumn<PageType>("type");
        QTest::addColumn<QString>("path");
        QTest::addColumn<QString>("total");
        QTest::newRow("sales") << PageType::SaleReport << sales << "total_gross_sales";
        QTest::newRow("purchases") << PageType::PurchaseReport << "bills/purchase/report"
                                   << "total_purchases";
        QTest::newRow("returns") << PageType::SaleReturnReport << "bills/salereturn/report"
                                 << "total_returned_value";
    }
    void eachReportShowsTheServersFigures()
    {
        QFETCH(PageType, type);
        QFETCH(QString, path);
        QFETCH(QString, total);
        QVERIFY(save(2, 700, save(1, 700)) && save(3, 50));
        const Reply sent = await(Api::request("report", HttpMethod::get, path,
                                              {{"business_id", 1},
                                               {"year", QDate::currentDate().year()},
                                               {QDate::currentDate().toString(Qt::ISODate), ""}}));
        const int rupees = sent.body()[u"data"][u"summary"][total].toInt();
        QVERIFY(rupees > 0);

        open(type);
        QTRY_VERIFY(shows(Money::inr(rupees)));
        QCOMPARE(shows("All Returns"), type == PageType::SaleReturnReport);
        if (type == PageType::SaleReturnReport) {
            click("Today");
            QVERIFY(shows(Money::inr(rupees)));
        }
        QCOMPARE(m_server.requests(path), 2);
    }

    void neitherAFailureNorAnotherBusinessLeavesFigures()
    {
        open(PageType::SaleReport);
        QTRY_VERIFY(shows(gross));
        QVERIFY(shows(QLocale::c().toString(QDate::currentDate(), u"'FY' yyyy • 'Up to' dd MMM yyyy")));
        m_server.control("fail", {{"path", sales}, {"status", 500}, {"times", 1}});
        m_window->press(Qt::Key_F5);
        QTRY_VERIFY(shows("Retry"));
        QVERIFY(!shows(gross) && !shows(noSales));
        click("Retry");
        QTRY_VERIFY(shows(gross) && !shows("Retry"));

        business->setSelectedBusiness(2);
        QTRY_VERIFY(shows("Retry"));
        QVERIFY(!shows(gross) && !shows(noSales));

        spoil({"data"}, QJsonValue::Null);
        click("Retry");
        QTRY_VERIFY(shows(noSales) && !shows("Retry"));
    }

    void anEmptyListHasNoHeading()
    {
        m_window->resize(400, 2000);
        QVERIFY(save(1, 700));
        spoil({"data", "top_categories"}, QJsonValue::Null);
        open(PageType::SaleReport);
        QTRY_VERIFY(shows("Top Products"));
        QVERIFY(!shows("Top Categories Sold"));

        translationProvider->changeLanguage(u"hi"_s);
        const bool follows = QTest::qWaitFor([this] { return shows(u"कुल बिक्री"_s); });
        translationProvider->changeLanguage(u"en"_s);
        QVERIFY(follows);
    }

    void theEndDateIsPicked()
    {
        const QDate yesterday = QDate::currentDate().addDays(-1);
        open(PageType::PurchaseReport);
        QTRY_VERIFY(shows("Total Purchases"));
        const auto pick = [this](std::initializer_list<Qt::Key> keys) {
            click("Change");
            QTRY_VERIFY(shows("Select report end date"));
            for (const Qt::Key key : keys)
                m_window->press(key);
            QTRY_VERIFY(!shows("Select report end date"));
        };
        pick({Qt::Key_Left, Qt::Key_Escape});
        pick({Qt::Key_Right, Qt::Key_Left, Qt::Key_Return}); // there is no day after today

        QTRY_VERIFY(shows(QLocale::c().toString(yesterday, u"'FY' yyyy • 'Up to' dd MMM yyyy")) &&
                    shows("Total Purchases"));
        QCOMPARE(m_server.requests("bills/purchase/report"), 2);
        const QJsonObject asked = m_server.control("requests").toArray().last()[u"fields"].toObject();
        QVERIFY(asked.contains(yesterday.toString(Qt::ISODate)));
    }

    void theLargestShiftFillsItsBar()
    {
        const std::pair<QList<double>, QList<double>> cases[] = {{{250, 500, 0, -20}, {0.5, 1, 0, 0}},
                                                                 {{0, 0}, {0, 0}}};
        for (const auto &[amounts, expected] : cases) {
            SaleReportData report;
            for (const double amount : amounts)
                report.paymentShiftBreakdown += PaymentShiftBreakdown{.amount = amount};
            QList<double> bars;
            for (const ReportBody body = saleReportBody(report); const ReportBlock &bar : body[1].blocks)
                bars += bar.fraction;
            QCOMPARE(bars, expected);
        }
    }

    void aReasonsBarKeepsWithinItsTrack()
    {
        const std::tuple<double, double, QString> cases[] = {
            {35, 0.35, "35%"}, {28.5, 0.285, "29%"}, {150, 1, "100%"}, {-5, 0, "0%"}};
        for (const auto &[percentage, fraction, text] : cases) {
            const ReportBlock bar =
                saleReturnReportBody({.returnReasonBreakdown = {{.percentage = percentage}}})[2].blocks[0];
            QCOMPARE(bar.fraction, fraction);
            QCOMPARE(bar.note, text);
        }
    }

    void aVendorsState()
    {
        const std::tuple<QString, double, QString, Tone> cases[] = {
            {"", 0.5, "Fully Paid", Tone::Earned},
            {"", 1200, "Due ₹1,200", Tone::Pending},
            {"Partially Paid", 0, "Partially Paid", Tone::Pending},
            {"FULLY PAID", 5, "FULLY PAID", Tone::Earned}};
        for (const auto &[status, due, pill, tone] : cases) {
            const ReportBlock row =
                purchaseReportBody({.topVendors = {{.dueAmount = due, .paymentStatus = status}}})[1]
                    .blocks[0];
            QCOMPARE(row.pills, QStringList{pill});
            QCOMPARE(row.noteTone, tone);
        }
    }

    void whatIsMissingLeavesNoTrace()
    {
        const ReportBody sold =
            saleReportBody({.topCategories = {{.categoryName = "Snacks"},
                                              {.itemsSold = 3, .amount = 1250, .percentage = 12.5}}});
        QCOMPARE(texts(sold[2].blocks[0]), "Snacks|||");
        QCOMPARE(texts(sold[2].blocks[1]), "Category|3 Items sold|₹1,250|12.5% of total");
        const ReportBody bought = purchaseReportBody(
            {.recentPurchaseBills = {{.invoiceDate = {2026, 8, 5}}, {.invoiceTime = "10:30"}}});
        QCOMPARE(bought[2].blocks[0].detail, "05 Aug 2026");
        QCOMPARE(bought[2].blocks[1].detail, "10:30");
        const ReportBody returned = saleReturnReportBody({.recentReturnEntries = {{.customerName = "Asha"}}});
        QCOMPARE(texts(returned[3].blocks[0]), "Asha||Total: ₹0|");
    }
};

QUORVAN_TEST(ReportPageTest)
#include "tst_report_page.moc"
