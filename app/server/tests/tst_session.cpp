#include "core/pref_utils.h"
#include "core/preference_store.h"
#include "server/session.h"
#include "testing/testing.h"

class SessionTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void needsATokenAndAUser()
    {
        QVERIFY(!Session::begin({.token = "t"}));
        QVERIFY(!Session::begin({.userId = "7", .mobile = "9876543210"}));
        QVERIFY(!Session::isOpen());
        QVERIFY(PrefUtils::getMobile().isNull());
    }

    void theNextOneSeesNothingOfTheOneBefore()
    {
        QVERIFY(Session::begin(
            {.token = "a", .userId = "7", .username = "Asha", .about = "Tea", .isLinkedDevice = true}));
        PrefUtils::setLastSelectedBusinessId("12");
        const int earlier = Session::number();

        QVERIFY(Session::begin({.token = "b", .userId = "8"}));
        QVERIFY(Session::number() != earlier);
        QCOMPARE(PrefUtils::getToken(), "b");
        QCOMPARE(PrefUtils::getusername(), "");
        QVERIFY(PrefUtils::getUserAbout().isNull());
        QVERIFY(!PrefUtils::getType());
        QVERIFY(PrefUtils::getLastSelectedBusinessId().isNull());
    }
};

QUORVAN_TEST(SessionTest)
#include "tst_session.moc"
