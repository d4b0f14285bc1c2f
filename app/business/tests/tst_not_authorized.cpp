#include "account/auth_provider.h"
#include "navigation/root_navigator.h"
#include "server/session.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QQmlEngine>
#include <QSignalSpy>

using namespace Qt::StringLiterals;

class NotAuthorizedTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void offersOnlyToLeave()
    {
        StandInServer server;
        QVERIFY(signIn());

        TestWindow window;
        rootNavigator->push(u"NoAuthorized"_s);
        QTRY_VERIFY(window.find(u"Back"_s));
        window.press(Qt::Key_Escape);
        window.press(Qt::Key_Back);
        QVERIFY(window.find(u"Back"_s));

        QVERIFY(window.find(u"My account"_s)); // the way to another language
        QVERIFY(window.click(u"Logout"_s));
        QTRY_VERIFY(window.find(u"Cancel"_s));
        QVERIFY(window.click(u"Cancel"_s));
        QTRY_VERIFY(!window.find(u"Cancel"_s));
        QVERIFY(Session::isOpen());

        server.control(u"fail"_s, {{u"path"_s, u"user/log_out"_s}, {u"status"_s, 500}, {u"times"_s, 1}});
        for (const bool refused : {true, false}) {
            QVERIFY(window.click(u"Logout"_s));
            QTRY_VERIFY(window.find(u"Yes"_s));
            QVERIFY(window.click(u"Yes"_s));
            QTRY_COMPARE(server.requests(u"user/log_out"_s), refused ? 1 : 2);
            QTRY_VERIFY(!authProvider->isLoggingOut());
            QCOMPARE(Session::isOpen(), refused);
        }

        const QSignalSpy exit(window.engine(), &QQmlEngine::exit);
        QVERIFY(window.click(u"Back"_s));
        QTRY_COMPARE(exit.size(), 1);
        QCOMPARE(exit[0][0].toInt(), 0);
    }
};

QUORVAN_TEST(NotAuthorizedTest)
#include "tst_not_authorized.moc"
