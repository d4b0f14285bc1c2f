#include "core/clock.h"
#include "core/theme.h"
#include "core/translation_provider.h"
#include "health/server_health_provider.h"
#include "health/tests/busy_server.h"
#include "navigation/root_navigator.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

class ScreenTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    // Optional, so that each test gets a new window and cleanup() can destroy it.
    std::optional<TestWindow> m_window;
    static inline const QString path = u"server/health"_s, noData = u"No data from the server"_s;

    void answer(const QJsonValue &body, int status = 200)
    {
        m_server.control("fail", {{"path", path}, {"status", 200}, {"times", 0}}); // the order before
        // Ordered for 100 times, more requests than a test here makes, so the answer holds until
        // the next call.
        m_server.control("fail", {{"path", path}, {"status", status}, {"body", body}, {"times", 100}});
    }
    // Replaces a whole top-level entry, so a new "processes" with only "top_cpu" loses the totals.
    static QJsonObject snapshotWith(const QString &key, const QJsonValue &value)
    {
        QJsonObject snapshot = busyServer();
        snapshot[key] = value;
        return snapshot;
    }
    // Advances the clock of the program without waiting. The waits in the tests still run in real
    // time.
    static void pass(int milliseconds) { Clock::stopAt(Clock::now() + milliseconds); }
    // The number is the total since the server was reset. Both conditions are needed: the count is
    // reached while the reply is still under way, and nothing is loading before the request has
    // begun.
    bool isAnswered(int requests)
    {
        return QTest::qWaitFor(
            [&] { return !serverHealthProvider->loading() && m_server.requests(path) == requests; }, 30'000);
    }
    bool open()
    {
        // Counted before the push, because the screen asks as soon as it opens. If it asked twice,
        // the count would pass the expected number and the wait would fail.
        const int before = m_server.requests(path);
        pass(1000);
        rootNavigator->push(u"ServerHealth"_s);
        return isAnswered(before + 1);
    }
    bool refresh()
    {
        const int before = m_server.requests(path);
        m_window->press(Qt::Key_F5);
        return isAnswered(before + 1);
    }
    bool shows(const QString &text) { return m_window->find(text); }
    bool showsGreen()
    {
        // RGB32 takes four bytes a pixel, so rows have no padding and the picture can be read as
        // one array. Its alpha byte is always 0xFF, as in qRgb(), so whole values can be compared.
        const QImage picture = m_window->grabWindow().convertToFormat(QImage::Format_RGB32);
        const auto *pixels = reinterpret_cast<const QRgb *>(picture.constBits());
        return std::count(pixels, pixels + picture.width() * picture.height(), qRgb(0x4A, 0xDE, 0x80)) > 100;
    }
    // Climbs from the text to the nearest ancestor whose content is taller than itself. The result
    // is null when the text is not there or its page fits the window, so tests wait for a height
    // before they use it.
    QQuickItem *pageWith(const QString &text)
    {
        const auto scrollsDown = [](const QQuickItem *item) { // a wide table scrolls sideways
            return item->inherits("QQuickFlickable") &&
                   item->property("contentHeight").toDouble() > item->height();
        };
        QQuickItem *item = m_window->find(text);
        while (item && !scrollsDown(item))
            item = item->parentItem();
        return item;
    }
    int heightOfPageWith(const QString &text)
    {
        const QQuickItem *page = pageWith(text);
        // With 0 for a missing page, a QTRY check keeps trying and does not crash.
        return page ? page->property("contentHeight").toInt() : 0;
    }

private Q_SLOTS:
    void init()
    {
        m_server.control("reset");
        QVERIFY(signIn());
        translationProvider->changeLanguage(u"en"_s);
        theme->choose(Theme::Light);
        answer(busyServer());
        m_window.emplace(QSize(400, 720));
    }
    // Runs after a failed test too, so the next one never meets an old page or session.
    void cleanup()
    {
        rootNavigator->reset();
        endSession();
        m_window.reset();
    }

    void asksAMinuteAfterEachAnswer()
    {
        QVERIFY(open());
        QVERIFY(shows("60"));
        // The countdown started at 60, so after 59 seconds it says 1 and no second request has
        // gone out.
        pass(59'000);
        QTRY_VERIFY(shows("1") && !shows("60"));
        QCOMPARE(m_server.requests(path), 1);

        // With the server paused, the request stays open and the state during loading can be
        // examined.
        m_server.pause();
        pass(1000);
        QTRY_VERIFY(serverHealthProvider->loading());
        QVERIFY(!shows("0") && !shows("HEALTHY"));
        // A refresh during a request adds none: the total is still 2 below. The 20 seconds spent
        // waiting do not shorten the next round either, which starts again at 60.
        m_window->press(Qt::Key_F5);
        pass(20'000);
        m_server.resume();
        QTRY_VERIFY(shows("60") && shows("HEALTHY"));
        QCOMPARE(m_server.requests(path), 2);

        answer({}, 503); // a failure does not end the round
        // The totals go on from the 2 requests above.
        for (const int requests : {3, 4}) {
            pass(60'000);
            QVERIFY(isAnswered(requests));
        }
    }

    // Only the exact text "OK" at the top level makes a reply valid. The wrapped body fails
    // because its status lies one level down, inside "data".
    void onlyAValidSnapshotCounts_data()
    {
        QTest::addColumn<QJsonValue>("body");
        QTest::addColumn<int>("status");
        QTest::newRow("lower case") << QJsonValue(snapshotWith("status", "ok")) << 200;
        QTest::newRow("a flag") << QJsonValue(snapshotWith("status", true)) << 200;
        QTest::newRow("wrapped") << QJsonValue(QJsonObject{{"data", busyServer()}}) << 200;
        QTest::newRow("a gateway's page") << QJsonValue("<html>OK</html>") << 502;
        QTest::newRow("cut off") << QJsonValue() << 0;
    }
    void onlyAValidSnapshotCounts()
    {
        QFETCH(QJsonValue, body);
        QFETCH(int, status);
        answer(body, status);
        QVERIFY(open());
        // The session is new and has no earlier snapshot, so an invalid reply leaves nothing to
        // show.
        QVERIFY(shows(noData) && !shows("Health Score"));
        m_window->keepPicture();
    }

    void oldFiguresCarryTheirTimeAndNoColour()
    {
        rootNavigator->push(u"NodataPage"_s); // any page to go back to
        QVERIFY(open());
        QTRY_VERIFY(showsGreen());
        // Taken from the snapshot itself, since the notice must name the time of the shown figures
        // and not of the failed attempt.
        const QString time =
            QLocale::c().toString(serverHealthProvider->serverHealthData()->time, u"dd MMM yyyy, h:mm AP");
        const QString notice = u"Could not refresh. These figures are from %1."_s.arg(time);

        // The refresh gets no valid reply, so the provider keeps the old snapshot and the screen
        // shows it without its colours.
        answer({}, 0);
        QVERIFY(refresh());
        QVERIFY(shows(notice) && shows("shop-1") && !showsGreen());
        m_window->keepPicture();
        m_window->press(Qt::Key_Left, Qt::AltModifier);
        QTRY_VERIFY(!shows(notice));
        // Opening the screen again asks again and fails again, but the figures survived the
        // closing of the page.
        QVERIFY(open());
        QVERIFY(shows(notice) && shows("shop-1"));

        // Still a valid reply, only without the system entry. That "shop-1" disappears shows that
        // a new snapshot replaces the old one whole and is not merged into it.
        answer(snapshotWith("system", QJsonValue::Null));
        QVERIFY(m_window->click("Retry"));
        QTRY_VERIFY(!shows(notice) && showsGreen());
        QVERIFY(!shows("shop-1"));
    }

    void theSnapshotGoesWithTheSession()
    {
        QVERIFY(open());
        // The session ends right after a refresh was asked for, so a late answer must not bring
        // the figures into the next session.
        m_window->press(Qt::Key_F5);
        endSession();
        QVERIFY(signIn());
        QVERIFY(!serverHealthProvider->serverHealthData());
    }

    void aRefreshKeepsTheTabAndThePlace()
    {
        const auto processes = [](int count) {
            QJsonArray rows;
            // The name takes the size before the row is added, so the rows run from "job 0" to
            // "job 39" for 40.
            while (rows.size() < count)
                rows.append(QJsonObject{{"name", u"job %1"_s.arg(rows.size())}});
            return snapshotWith("processes", QJsonObject{{"top_cpu", rows}});
        };
        answer(processes(40));
        QVERIFY(open());
        QTRY_VERIFY(heightOfPageWith("shop-1") > 1200);
        pageWith("shop-1")->setProperty("contentY", 400);
        // Seven presses reach the last of the eight tabs. The other two must leave it there: going
        // round would end on the second tab.
        for (int tab = 0; tab < 9; ++tab)
            m_window->press(Qt::Key_Right);
        QTRY_VERIFY(heightOfPageWith("job 0") > 1200);
        m_window->press(Qt::Key_Down);
        QTRY_COMPARE(pageWith("job 0")->property("contentY").toInt(), 60);

        answer(processes(50));
        QVERIFY(refresh());
        // "job 49" exists only in the second answer, so finding it proves that the new rows are
        // shown before the place is checked.
        QTRY_VERIFY(heightOfPageWith("job 49") > 1600);
        QCOMPARE(pageWith("job 49")->property("contentY").toInt(), 60);
        for (int tab = 0; tab < 7; ++tab)
            m_window->press(Qt::Key_Left);
        m_window->grabWindow(); // lays it out
        QCoreApplication::processEvents();
        QCOMPARE(pageWith("shop-1")->property("contentY").toInt(), 400);
    }

    void eachTabShowsItsPage_data()
    {
        QTest::addColumn<int>("width");
        QTest::addColumn<bool>("isDarkHindi");
        QTest::newRow("wide") << 1280 << false;
        QTest::newRow("narrow") << 400 << false;
        QTest::newRow("wide-dark-hindi") << 1280 << true;
        QTest::newRow("narrow-dark-hindi") << 400 << true;
    }
    void eachTabShowsItsPage()
    {
        QFETCH(int, width);
        QFETCH(bool, isDarkHindi);
        m_window->resize(width, 720);
        QVERIFY(open());
        // Theme and language change while the page is open, so it has to follow them without being
        // opened again.
        if (isDarkHindi) {
            theme->choose(Theme::Dark);
            translationProvider->changeLanguage(u"hi"_s);
            QVERIFY(shows("हेल्थ स्कोर"));
        }
        // One mark for each tab, in tab order. None is a word that gets translated, so the same
        // marks serve for Hindi.
        const QStringList marks{"shop-1", "Octa 3000", "DDR4", "42% — 42.9 / 100 GB",
                                "eth0",   "81°C",      "🐳",   "<b>api</b>"};
        for (int tab = 0; tab < marks.size(); ++tab) {
            // Each mark must be seen on its own tab and on no other, so a neighbouring page that
            // counts as visible fails the test.
            for (const QString &mark : marks)
                QCOMPARE(shows(mark), mark == marks[tab]);
            m_window->keepPicture(QString::number(tab));
            m_window->press(Qt::Key_Right);
        }
        QVERIFY(m_window->click("settings"));
        // The dock icon click must lead to the Services tab, the seventh, so six steps to the left
        // return to the first.
        QVERIFY(shows("🐳"));
        for (int tab = 6; tab > 0; --tab)
            m_window->press(Qt::Key_Left);
        for (int page = 0; page < 2; ++page)
            m_window->press(Qt::Key_PageDown);
        m_window->keepPicture(u"end"_s);
    }
};

QUORVAN_TEST(ScreenTest)
#include "tst_screen.moc"
