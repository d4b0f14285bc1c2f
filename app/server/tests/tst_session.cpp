#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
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
        QVERIFY(!PrefUtils::isStaffDevice());
        QVERIFY(PrefUtils::getLastSelectedBusinessId().isNull());
    }

    void aSignInLeavesWhatBelongsToTheDevice_data()
    {
        QTest::addColumn<QString>("user");
        QTest::addColumn<bool>("isLinked");
        QTest::addColumn<bool>("hasToken");
        QTest::addColumn<bool>("keepsAccount");
        QTest::newRow("an owner without a name") << "7" << false << true << true;
        QTest::newRow("staff without a keyring") << "7" << true << false << false;
        QTest::newRow("somebody else") << "8" << false << true << false;
    }

    void aSignInLeavesWhatBelongsToTheDevice()
    {
        QFETCH(QString, user);
        QFETCH(bool, isLinked);
        QFETCH(bool, hasToken);
        Session::end();
        QVERIFY(Session::begin({.token = "a", .userId = "7", .isLinkedDevice = isLinked}));
        PrefUtils::setlanguage("hi");
        PrefUtils::setTheme(true);
        PrefUtils::store().set("printer_role_kot", "kitchen");
        PrefUtils::store().set("of_some_feature", 1);
        if (!hasToken) PrefUtils::setToken({});

        QVERIFY(Session::begin({.token = "b", .userId = user, .isLinkedDevice = isLinked}));
        QCOMPARE(PrefUtils::getlanguage(), "hi");
        QCOMPARE(PrefUtils::getIsDarkTheme(), true);
        QCOMPARE(PrefUtils::store().value("printer_role_kot"), "kitchen");
        QTEST(PrefUtils::store().value("of_some_feature") == 1, "keepsAccount");

        Session::end();
        QCOMPARE(PrefUtils::getlanguage(), "en");
        QVERIFY(PrefUtils::store().value("printer_role_kot").isUndefined());
    }

    void whatARunWithoutCredentialStoreLeft_data()
    {
        QTest::addColumn<QString>("user");
        QTest::addColumn<bool>("wasLinked");
        QTest::addColumn<bool>("isLinked");
        QTest::addColumn<bool>("stays");
        QTest::newRow("the owner again") << "7" << false << false << true;
        QTest::newRow("somebody else") << "8" << false << false << false;
        QTest::newRow("the owner after his staff") << "7" << true << false << false;
        QTest::newRow("staff after the owner") << "7" << false << true << false;
    }

    void whatARunWithoutCredentialStoreLeft()
    {
        QFETCH(QString, user);
        QFETCH(bool, wasLinked);
        QFETCH(bool, isLinked);
        Session::end();
        QVERIFY(Session::begin({.token = "a", .userId = "7", .isLinkedDevice = wasLinked}));
        PrefUtils::set_permission("[1]");
        PrefUtils::setToken({}); // as the next run finds it

        QVERIFY(Session::begin({.token = "b", .userId = user, .isLinkedDevice = isLinked}));
        QCOMPARE(PrefUtils::isStaffDevice(), isLinked);
        QTEST(!PrefUtils::get_permission().isEmpty(), "stays");
    }
};

QUORVAN_TEST(SessionTest)
#include "tst_session.moc"
