#include "components/web/web_view_page_state.h"
#include "core/deployment.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "testing/opened_links.h"
#include "testing/real_web_views.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QSignalSpy>
#include <QTemporaryFile>

using namespace Qt::StringLiterals;

static const QString webPage = u"WebViewPage"_s;
static constexpr int engineTime = 90'000; // it starts programs of its own

// From the links to the real web view and back.
class WebPagesTest : public QObject {
    Q_OBJECT
    StandInServer server;
    std::optional<TestWindow> window;

    static bool isEngineLoaded()
    {
        QFile maps(u"/proc/self/maps"_s);
        return maps.open(QIODevice::ReadOnly) && maps.readAll().contains("WebEngine");
    }

    static QQuickItem *viewIn(QQuickItem *item)
    {
        if (item->inherits("QQuickWebEngineView")) return item;
        for (QQuickItem *child : item->childItems())
            if (QQuickItem *view = viewIn(child)) return view;
        return nullptr;
    }
    QQuickItem *view() { return viewIn(window->contentItem()); }

    // The stand-in's pages have a heading in this colour.
    bool isHeadingDrawn()
    {
        if (!view()) return false;
        const QImage shown =
            window->grabWindow().copy(view()->mapRectToScene({0, 20, view()->width(), 200}).toRect());
        for (int y = 0; y < shown.height(); ++y)
            for (int x = 0; x < shown.width(); ++x)
                if (shown.pixel(x, y) == 0xFF336FBF) return true;
        return false;
    }

    [[nodiscard]] bool shows(const QString &heading)
    {
        return QTest::qWaitFor(
            [&] { return view() && view()->property("title") == heading && isHeadingDrawn(); }, engineTime);
    }

    [[nodiscard]] bool isClosed()
    {
        return QTest::qWaitFor([&] { return !view(); }) && !rootNavigator->holds(webPage) &&
               !panelNavProvider->holds(webPage);
    }

    void open(const QString &url)
    {
        rootNavigator->replaceAll(u"NodataPage"_s);
        rootNavigator->push(webPage, {{"url", url}, {"title", "A page"}});
    }

private Q_SLOTS:
    void initTestCase() { useRealWebViews(); }

    void init()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        window.emplace();
    }

    void cleanup() { window.reset(); }

    void completesAddresses()
    {
        const std::pair<QString, QString> cases[] = {{"", ""},
                                                     {"http://a.example/b", "http://a.example/b"},
                                                     {"https://a.example", "https://a.example"},
                                                     {"a.example/b", "https://a.example/b"},
                                                     {"HTTP://a.example", "https://HTTP://a.example"},
                                                     {"file:///etc/passwd", "https://file:///etc/passwd"}};
        for (const auto &[given, loaded] : cases)
            QCOMPARE(WebViewPageState::ensureValidUrl(given), loaded);
    }

    void rootWithTheSandboxIsOfferedTheBrowser()
    {
        if (geteuid() != 0) QSKIP("only root is refused");
        qunsetenv("QTWEBENGINE_DISABLE_SANDBOX");
        const auto restore = qScopeGuard(useRealWebViews);
        auto *browser = new OpenedLinks;
        platformServices().linkOpener.reset(browser);
        open(u"a.example/b"_s);
        QVERIFY(window->click("Open in Browser") && window->find("a.example/b"));
        QCOMPARE(browser->last, QUrl("a.example/b"));
    }

    void theEngineComesWithTheFirstPage()
    {
        rootNavigator->replaceAll(u"LoginScreen"_s);
        QTRY_VERIFY(window->find("Privacy Policy"));
        QVERIFY(!isEngineLoaded());
        QVERIFY(window->click("Privacy Policy") && shows("Privacy policy") && window->find("Privacy"));
        QVERIFY(isEngineLoaded());

        window->clickAt({600, 500}); // the web page has the keyboard
        window->hold(Qt::Key_Escape);
        QVERIFY(isClosed());
        QCOMPARE(rootNavigator->current()->name(), u"LoginScreen"_s);
    }

    void opensOverTheSignInScreen_data()
    {
        QTest::addColumn<int>("width");
        QTest::addColumn<QString>("link");
        QTest::addColumn<QString>("heading");
        QTest::newRow("narrow") << 400 << "Terms & Conditions"
                                << "Terms and conditions";
        QTest::newRow("wide") << 1280 << "Varnel"
                              << "About us";
    }

    void opensOverTheSignInScreen()
    {
        QFETCH(int, width);
        QFETCH(QString, link);
        QFETCH(QString, heading);
        window->resize(width, 720);
        rootNavigator->replaceAll(u"LoginScreen"_s);
        QVERIFY(window->click(link) && shows(heading));
        QVERIFY(window->click("Back") && isClosed());
        QCOMPARE(rootNavigator->current()->name(), u"LoginScreen"_s);
    }

    void opensFromTheSettings()
    {
        QVERIFY(signIn());
        const auto signOut = qScopeGuard([] { endSession(); });
        QTRY_VERIFY(window->find("Quick Actions") && !window->find("Setting up your account"));
        QVERIFY(window->click("My account") && window->click("Policies"));
        const std::tuple<int, QString, QString> documents[] = {
            {1280, "Terms & Conditions", "Terms and conditions"},
            {1280, "Refund Policy", "Refund policy"},
            {400, "Contact Us", "Contact us"},
            {400, "About Us", "About us"}};
        for (const auto &[width, row, heading] : documents) {
            window->resize(width, 720);
            QTRY_COMPARE(window->rootObject()->width(), width);
            QVERIFY(window->click(row) && shows(heading));
            QVERIFY(window->click("Back") && isClosed());
            QCOMPARE(panelNavProvider->current()->name(), u"AccountPolicy"_s);
        }
    }

    void theBrowserGetsTheAddressAsItWasGiven()
    {
        auto *browser = new OpenedLinks;
        platformServices().linkOpener.reset(browser);
        const QString address = Deployment::text("makerPage").remove("https://");
        open(address);
        QVERIFY(shows("About us") && window->click("More actions") && window->click("Open in Browser"));
        QCOMPARE(browser->last, QUrl(address));
    }

    void aBadCertificateShowsNothing_data()
    {
        QTest::addColumn<QString>("kind");
        for (const char *kind : {"expired", "foreign"})
            QTest::newRow(kind) << kind;
    }

    void aBadCertificateShowsNothing()
    {
        QFETCH(QString, kind);
        const StandInServer bad({"--certificate", kind});
        open(Deployment::text("makerPage"));
        QTRY_VERIFY_WITH_TIMEOUT(window->find("Could not be loaded"), engineTime);
        QVERIFY(view()->property("title") != "About us" && !isHeadingDrawn());
        window->press(Qt::Key_Escape);
        QVERIFY(isClosed());
    }

    void aFileIsNeverShown()
    {
        QTemporaryFile file(QDir::temp().filePath("XXXXXX.html"));
        QVERIFY(file.open() && file.write("<title>Secret</title>") && file.flush());
        const QUrl address = QUrl::fromLocalFile(file.fileName());
        open(address.toString());
        QTRY_VERIFY_WITH_TIMEOUT(window->find("Could not be loaded"), engineTime);

        // Nor when the view itself is led there.
        open(Deployment::text("makerPage"));
        QVERIFY(shows("About us"));
        const QSignalSpy changed(view(), SIGNAL(loadingChanged(QWebEngineLoadingInfo)));
        view()->setProperty("url", address);
        QTRY_VERIFY_WITH_TIMEOUT(!changed.isEmpty() && !view()->property("loading").toBool(), engineTime);
        QCOMPARE_NE(view()->property("title").toString(), u"Secret"_s);
    }
};

QUORVAN_TEST(WebPagesTest)
#include "tst_web_pages.moc"
