#include "navigation/root_navigator.h"
#include "onboarding/profile/offers/business_addoffer_state.h"
#include "onboarding/tests/chosen_pictures.h"
#include "onboarding/tests/state_around.h"
#include "testing/test_window.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class OffersTest : public QObject {
    Q_OBJECT

    ChosenPictures m_user;
    std::optional<TestWindow> m_window;

    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    void open(const QString &page)
    {
        m_window.emplace(QSize(400, 900));
        rootNavigator->replaceAll(page);
    }

private Q_SLOTS:
    void init() { QTest::failOnWarning(QRegularExpression("\\.qml")); }
    void cleanup() { m_window.reset(); }

    void theDaysThatAreOffered_data()
    {
        QTest::addColumn<QString>("today");
        QTest::addColumn<QString>("start");
        QTest::addColumn<QString>("end");
        QTest::addColumn<QString>("forStart"); // first, initial and last day
        QTest::addColumn<QString>("forEnd");
        QTest::newRow("nothing chosen") << "2026-03-05"
                                        << ""
                                        << ""
                                        << "2026-03-05 2026-03-05 2030-01-01"
                                        << "2026-03-05 2026-03-12 2030-01-01";
        QTest::newRow("a late start") << "2026-03-05"
                                      << "2026-04-01"
                                      << ""
                                      << "2026-03-05 2026-04-01 2030-01-01"
                                      << "2026-04-01 2026-04-01 2030-01-01";
        QTest::newRow("an end before the start") << "2026-03-05"
                                                 << "2026-03-09"
                                                 << "2026-03-07"
                                                 << "2026-03-05 2026-03-09 2030-01-01"
                                                 << "2026-03-09 2026-03-09 2030-01-01";
        QTest::newRow("past midnight") << "2026-03-06"
                                       << "2026-03-05"
                                       << "2026-03-20"
                                       << "2026-03-06 2026-03-06 2030-01-01"
                                       << "2026-03-05 2026-03-20 2030-01-01";
        QTest::newRow("the last week") << "2029-12-26"
                                       << ""
                                       << ""
                                       << "2029-12-26 2029-12-26 2030-01-01"
                                       << "2029-12-26 2030-01-01 2030-01-01";
        QTest::newRow("after the last day") << "2030-01-02"
                                            << ""
                                            << ""
                                            << "2030-01-02 2030-01-02 2030-01-02"
                                            << "2030-01-02 2030-01-02 2030-01-02";
    }

    void theDaysThatAreOffered()
    {
        QFETCH(QString, today);
        QFETCH(QString, start);
        QFETCH(QString, end);
        const auto day = [](const QString &text) { return QDate::fromString(text, Qt::ISODate); };
        const auto text = [](const OfferDays &days) {
            return u"%1 %2 %3"_s.arg(days.first.toString(Qt::ISODate), days.initial.toString(Qt::ISODate),
                                     days.last.toString(Qt::ISODate));
        };
        const QDateTime now(day(today), QTime(12, 0));
        QTEST(text(OfferDays::forStart(now, day(start))), "forStart");
        QTEST(text(OfferDays::forEnd(now, day(start), day(end))), "forEnd");
    }

    void anOfferIsWritten()
    {
        open("BusinessInfo");
        click("Professional Associations");
        QTRY_VERIFY(shows("Up to 80% Off"));
        click("Add Offer");
        click("Discount");
        m_window->type("15");
        click("Select discountype");
        click("Upload Banner");
        QTRY_VERIFY(!shows("15") && !shows("Free Item"));
        click("Upload Banner");
        click("Select discountype");
        QTRY_VERIFY(shows("15") && !shows("Free Item"));

        auto *offer = stateAround<BusinessAddofferState>(m_window->find("Offer End Date"));
        offer->pickStartDate();
        QTRY_VERIFY(shows("Next month"));
        m_window->press(Qt::Key_PageDown);
        m_window->press(Qt::Key_Return);
        QTRY_VERIFY(!shows("Next month") && offer->startDate() != "Date");
        click("Date"); // of the end
        QTRY_VERIFY(shows("Next month"));
        m_window->press(Qt::Key_Left); // not before the start
        m_window->press(Qt::Key_Return);
        QTRY_COMPARE(offer->endDate(), offer->startDate());
        QVERIFY(shows("15"));
    }

    void aTimeIsShownAsTheSystemCountsHours()
    {
        const auto usual = qScopeGuard([usual = QLocale()] { QLocale::setDefault(usual); });
        QLocale::setDefault(QLocale(QLocale::English, QLocale::UnitedKingdom));
        open("BusinessAddoffer");
        auto *offer = stateAround<BusinessAddofferState>(m_window->find("Offer End Date"));
        click("Time"); // of the end
        click("PM");
        m_window->press(Qt::Key_Escape);
        QTRY_VERIFY(!shows("PM"));
        QCOMPARE(offer->endTime(), "Time");

        offer->pickStartTime();
        QTRY_VERIFY(shows("PM"));
        m_window->type("6");
        m_window->press(Qt::Key_Return);
        m_window->type("05");
        click("PM");
        click("OK");
        QTRY_VERIFY(shows("18:05"));
        QCOMPARE(offer->endTime(), "Time");
        QLocale::setDefault(QLocale(QLocale::English, QLocale::UnitedStates));
        QCOMPARE(offer->startTime(), "6:05 PM");
    }

    void aBannerIsTakenAsItIsUpToTheLimit()
    {
        open("BusinessAddoffer");
        auto *offer = stateAround<BusinessAddofferState>(m_window->find("Offer End Date"));
        const QString banner = m_user.ofSize(2'097'152);
        m_user.files = {banner};
        QTest::ignoreMessage(QtWarningMsg, QRegularExpression("no picture"));
        click("Tap to Upload Banner");
        QTRY_VERIFY(shows("broken_image") && !shows("Tap to Upload Banner"));

        m_user.files = {m_user.picture(Qt::red, {1200, 600}, "bmp")}; // would pass if it were reduced
        offer->pickBannerImage();
        QTRY_COMPARE(messages->snackBar().text, "Image size exceeds 2MB limit");
        QCOMPARE(offer->property("bannerImage"), banner);
        click("Remove");
        QTRY_VERIFY(shows("Tap to Upload Banner") && !shows("Remove"));
    }

    void theWaysToPayAreKeptInTheOrderTicked()
    {
        open("BusinessSocialMedia");
        QTRY_VERIFY(shows("UPI"));
        const auto modesAfter = [&](const QString &label) {
            QQuickItem *row = m_window->find(label)->parentItem();
            m_window->clickAt(row->mapToScene({row->width() - 9, row->height() / 2}).toPoint());
            while (!row->property("paymentModes").isValid())
                row = row->parentItem();
            return row->property("paymentModes").toStringList().join(u' ');
        };
        QCOMPARE(modesAfter("UPI"), "upi");
        QCOMPARE(modesAfter("Cash"), "upi cash");
        QCOMPARE(modesAfter("UPI"), "cash");
    }
};

QUORVAN_TEST(OffersTest)
#include "tst_offers.moc"
