#include "core/clock.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "navigation/root_navigator.h"
#include "server/session.h"
#include "testing/test_window.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class SplashTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void findsTheFirstPage_data()
    {
        QTest::addColumn<QString>("token");
        QTest::addColumn<QString>("name");
        QTest::addColumn<QString>("page");
        QTest::addColumn<bool>("isLoggedOut"); // from another device, and the program was closed over that
        QTest::newRow("nobody signed in") << u""_s << u""_s << u"LoginScreen"_s << false;
        QTest::newRow("signed in") << u"token"_s << u"Asha"_s << u"BottomBar"_s << false;
        QTest::newRow("without a name") << u"token"_s << u""_s << u"BottomBar"_s << false;
        QTest::newRow("logged out") << u"token"_s << u"Asha"_s << u"LoginScreen"_s << true;
    }

    void findsTheFirstPage()
    {
        QFETCH(QString, token);
        QFETCH(QString, name);
        QFETCH(bool, isLoggedOut);
        PrefUtils::setToken(token);
        PrefUtils::setusername(name);
        if (isLoggedOut) PrefUtils::store().set(u"loggedOut"_s, true);
        TestWindow window;
        Clock::stopAt(0);
        rootNavigator->replaceAll(u"Splashsreen"_s);
        Clock::stopAt(1000);
        QTRY_VERIFY(rootNavigator->current()->name() != u"Splashsreen"_s);
        QTEST(rootNavigator->current()->name(), "page");
        QCOMPARE(rootNavigator->stack().size(), 1);
        if (isLoggedOut) QVERIFY(PrefUtils::getusername().isEmpty());
        endSession();
        Clock::run();
    }
};

QUORVAN_TEST(SplashTest)
#include "tst_splash.moc"
