#include "core/clock.h"
#include "core/storage/pref_utils.h"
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
        QTest::newRow("nobody signed in") << u""_s << u""_s << u"LoginScreen"_s;
        QTest::newRow("signed in") << u"token"_s << u"Asha"_s << u"BottomBar"_s;
        QTest::newRow("without a name") << u"token"_s << u""_s << u"BottomBar"_s;
    }

    void findsTheFirstPage()
    {
        QFETCH(QString, token);
        QFETCH(QString, name);
        PrefUtils::setToken(token);
        PrefUtils::setusername(name);
        TestWindow window;
        Clock::stopAt(0);
        rootNavigator->replaceAll(u"Splashsreen"_s);
        Clock::stopAt(1000);
        QTRY_VERIFY(rootNavigator->current()->name() != u"Splashsreen"_s);
        QTEST(rootNavigator->current()->name(), "page");
        QCOMPARE(rootNavigator->stack().size(), 1);
        endSession();
        Clock::run();
    }
};

QUORVAN_TEST(SplashTest)
#include "tst_splash.moc"
