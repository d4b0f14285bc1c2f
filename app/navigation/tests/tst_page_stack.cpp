#include "core/clock.h"
#include "core/pages/pages.h"
#include "navigation/nav_router.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/responsive.h"
#include "navigation/root_navigator.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

static PanelNavigationProvider &panel()
{
    return appContainer.read(panelNavProvider);
}

// The open pages as one word, from the module root to the newest page: "Ledger>Bill>Party".
static QString shown()
{
    QStringList names(panel().moduleRoot() ? panel().moduleRoot()->name() : QString());
    for (const PanelPage *page : panel().stack())
        names += page->name();
    return names.join(u'>');
}

class PageStackTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void initTestCase()
    {
        for (const QString &name : {u"Bill"_s, u"Party"_s, u"Item"_s, u"Ledger"_s, u"Tables"_s})
            Pages::add(name, QUrl(u"qrc:/"_s + name));
    }

    void init()
    {
        Clock::stopAt(10'000);
        panel().reset();
    }

    void cleanupTestCase() { Clock::run(); }

    void doubleClicksOpenOnePage_data()
    {
        QTest::addColumn<QString>("first");
        QTest::addColumn<bool>("closedBetween");
        QTest::addColumn<QString>("second");
        QTest::addColumn<int>("after");
        QTest::addColumn<QString>("open");
        QTest::newRow("at once") << u"Bill"_s << false << u"Bill"_s << 0 << u">Bill"_s;
        QTest::newRow("599 ms") << u"Bill"_s << false << u"Bill"_s << 599 << u">Bill"_s;
        QTest::newRow("600 ms") << u"Bill"_s << false << u"Bill"_s << 600 << u">Bill>Bill"_s;
        QTest::newRow("another page") << u"Bill"_s << false << u"Party"_s << 100 << u">Bill>Party"_s;
        QTest::newRow("closed between") << u"Bill"_s << true << u"Bill"_s << 100 << u">Bill"_s;
    }

    void doubleClicksOpenOnePage()
    {
        QFETCH(QString, first);
        QFETCH(bool, closedBetween);
        QFETCH(QString, second);
        QFETCH(int, after);
        const Answer one = panel().push(first);
        if (closedBetween) panel().pop();
        Clock::stopAt(10'000 + after);
        const Answer two = panel().push(second);
        QTEST(shown(), "open");
        QCOMPARE(one.isGiven(), closedBetween);
        QCOMPARE(two.isGiven(), shown() == u">Bill"_s && !closedBetween);
    }

    // Whoever waits for a page hears of its end, and its closing work is done, by whichever road it goes.
    void everyRoadEndsAPage_data()
    {
        QTest::addColumn<std::function<void()>>("road");
        QTest::addColumn<QVariant>("result");
        const auto road = [](const char *name, std::function<void()> go, const QVariant &result = {}) {
            QTest::newRow(name) << go << result;
        };
        road("pop with a result", [] { panel().pop(7); }, 7);
        road("by itself", [] { panel().current()->close(8); }, 8);
        road("its module root by itself", [] { panel().moduleRoot()->close(9); });
        road("back", [] { panel().back(); });
        road("popUntil", [] { panel().popUntil(u"Party"_s); });
        road("new module root", [] { panel().setRoot(u"Tables"_s); });
        road("module root on top", [] { panel().pushToMaster(u"Tables"_s); });
        road("module closed", [] { panel().closeModule(); });
        road("reset", [] { panel().reset(); });
    }

    void everyRoadEndsAPage()
    {
        QFETCH(std::function<void()>, road);
        static int closed;
        closed = 0;
        static const bool registered =
            (PanelPage::onClosed(u"Bill"_s, [](const QVariant &) { ++closed; }), true);
        QVERIFY(registered);

        panel().setRoot(u"Ledger"_s);
        panel().push(u"Party"_s);
        const Answer bill = panel().push(u"Bill"_s);
        QVERIFY(!bill.isGiven());
        road();
        QTEST(await(bill), "result");
        QCOMPARE(closed, 1);
    }

    void aNameIsTakenOnce()
    {
        const QUrl first(u"qrc:/first"_s);
        Pages::add(u"Report"_s, first);
        QVERIFY_THROWS_EXCEPTION(std::logic_error, Pages::add(u"Report"_s, QUrl(u"qrc:/second"_s)));
        QCOMPARE(Pages::file(u"Report"_s), first);
    }

    void coveredRootsComeBack()
    {
        panel().setRoot(u"Ledger"_s);
        panel().pushToMaster(u"Tables"_s);
        panel().pushToMaster(u"Tables"_s);
        panel().push(u"Bill"_s);
        QCOMPARE(panel().livePages()->rowCount(), 3);
        QCOMPARE(shown(), u"Tables>Bill"_s);

        QVERIFY(panel().back());
        QVERIFY(panel().back());
        QCOMPARE(shown(), u"Ledger"_s);
        QVERIFY(panel().back());
        QVERIFY(!panel().back());
        QCOMPARE(panel().livePages()->rowCount(), 0);
    }

    void sameRootIsRebuiltOnlyWithPagesOpen()
    {
        panel().setRoot(u"Ledger"_s);
        const PanelPage *ledger = panel().moduleRoot();
        panel().setRoot(u"Ledger"_s);
        QCOMPARE(panel().moduleRoot(), ledger);
        panel().push(u"Bill"_s);
        panel().setRoot(u"Ledger"_s);
        QCOMPARE(shown(), u"Ledger"_s);
        QVERIFY(panel().moduleRoot() != ledger);
    }

    void widthsBelongToTheirPage()
    {
        panel().setMasterPaneWidth(500);
        panel().setDetailPaneFixedWidth();
        panel().push(u"Bill"_s);
        QCOMPARE(panel().masterPaneWidth(), 0.0);
        QCOMPARE(panel().detailPaneFixedWidth(), 0.0);
        panel().setMasterPaneWidth(600);
        QVERIFY(panel().setDetailWidthFor(panel().current()));
        panel().push(u"Party"_s);
        QCOMPARE(panel().masterPaneWidth(), 0.0);
        panel().pop();
        QCOMPARE(panel().masterPaneWidth(), 600.0);
        QCOMPARE(panel().detailPaneFixedWidth(), 380.0);
        panel().pop();
        QCOMPARE(panel().masterPaneWidth(), 500.0);
        QCOMPARE(panel().detailPaneFixedWidth(), 0.0); // the last page closed by pop takes it along
        panel().setRoot(u"Ledger"_s);
        QCOMPARE(panel().masterPaneWidth(), 0.0);
    }

    void companionGoesWithItsPage()
    {
        panel().push(u"Bill"_s);
        PanelPage *bill = panel().current();
        QVERIFY(panel().setMasterCompanion(bill, u"Item"_s));
        panel().push(u"Party"_s);
        QCOMPARE(panel().masterCompanion()->name(), u"Item"_s);
        QVERIFY(!panel().setMasterCompanion(nullptr, u"Item"_s));
        panel().popUntil(u"Bill"_s);
        QVERIFY(panel().masterCompanion());
        panel().pop();
        QVERIFY(!panel().masterCompanion());
        QCOMPARE(panel().livePages()->rowCount(), 0);
    }

    void breakpoints_data()
    {
        QTest::addColumn<double>("width");
        QTest::addColumn<bool>("mobile");
        QTest::addColumn<bool>("desktop");
        QTest::newRow("just narrow") << 449.9 << true << false;
        QTest::newRow("wide") << 450.0 << false << false;
        QTest::newRow("not quite desktop") << 949.9 << false << false;
        QTest::newRow("desktop") << 950.0 << false << true;
        QTest::newRow("no window") << qQNaN() << false << false;
    }

    void breakpoints()
    {
        QFETCH(double, width);
        responsive->setProperty("width", width);
        QTEST(responsive->isMobile(), "mobile");
        QTEST(responsive->isDesktop(), "desktop");
    }

    void introIsAPageOrARoot()
    {
        responsive->setProperty("width", 400);
        const Answer page = NavRouter::pushAdaptive(u"Ledger"_s);
        NavRouter::pushAdaptive(u"Ledger"_s);
        QCOMPARE(shown(), u">Ledger"_s);
        QVERIFY(!page.isGiven());
        panel().reset();

        responsive->setProperty("width", 1280);
        QVERIFY(NavRouter::pushAdaptive(u"Ledger"_s).isGiven());
        NavRouter::pushAdaptive(u"Ledger"_s);
        QCOMPARE(shown(), u"Ledger"_s);
    }

    void loginLeavesNothingBeneath()
    {
        const Answer main = NavRouter::push(true, u"Tables"_s);
        NavRouter::push(true, u"Bill"_s);
        rootNavigator->replaceAll(u"Ledger"_s);
        QVERIFY(main.isGiven());
        QCOMPARE(rootNavigator->stack().size(), 1);
    }
};

QUORVAN_TEST(PageStackTest)
#include "tst_page_stack.moc"
