/*
 * Checks what the beginning and end of a session leave in the preferences and in the folder of
 * sent notes. Each test opens a session or tries to, and most store something, then end it or open
 * the next one over it and look at what is left. That depends on how the session ended, whether
 * the same user comes back, and whether the device is linked as before. The preferences outlast a
 * test, so those that need a clean start call Session::end() first.
 */
#include "core/storage/data_folder.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "server/sent_note.h"
#include "server/session.h"
#include "testing/testing.h"
#include <QDir>

using Ending = void (*)();

class SessionTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void needsATokenAndAUser()
    {
        // A token or a user alone is refused, and a refusal writes nothing: the mobile number of
        // the second try isn't stored.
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

        // Opened straight over the first session, without end(). Fields that are not given must be
        // emptied and not left over: no name gives "" and no about gives null.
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
        // The same owner keeps what the account stored. Without a stored token, staff lose it even
        // with the same user 7.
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
        // Plays a setting that belongs to the account, while printer_role_kot is one of the
        // device's.
        PrefUtils::store().set("of_some_feature", 1);
        if (!hasToken) PrefUtils::setToken({});

        QVERIFY(Session::begin({.token = "b", .userId = user, .isLinkedDevice = isLinked}));
        QCOMPARE(PrefUtils::getlanguage(), "hi");
        QCOMPARE(PrefUtils::getIsDarkTheme(), true);
        QCOMPARE(PrefUtils::store().value("printer_role_kot"), "kitchen");
        QTEST(PrefUtils::store().value("of_some_feature") == 1, "keepsAccount");

        // A plain end() is the user's own logout and clears the device's settings too; the
        // language falls back to "en".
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
        // With the token gone, the stored user and the kind of device decide: just owner 7 after
        // owner 7 keeps the permissions.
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

    void whoseDoingItWasDecidesWhatStays_data()
    {
        QTest::addColumn<Ending>("end");
        QTest::addColumn<QString>("next");
        QTest::addColumn<bool>("keepsDevice");
        QTest::addColumn<bool>("keepsAccount");
        // The plus turns the lambda into a plain function pointer, the type of the column; a
        // lambda's own type wouldn't fit.
        const auto runsOut = +[] { Session::end("sessionover"); };
        QTest::newRow("it has run out") << runsOut << "7" << true << true;
        QTest::newRow("it has run out, and somebody else comes") << runsOut << "8" << true << false;
        QTest::newRow("another device's logout")
            << +[] { Session::endFromElsewhere(); } << "7" << true << false;
        QTest::newRow("the user's own logout") << +[] { Session::end(); } << "7" << false << false;
    }

    void whoseDoingItWasDecidesWhatStays()
    {
        QFETCH(Ending, end);
        QFETCH(QString, next);
        Session::end();
        QVERIFY(Session::begin({.token = "a", .userId = "7", .username = "Asha"}));
        const QMap<QString, QString> ofDevice{{"saved_printers_list", "[]"}, {"printer_role_kot", "kitchen"},
                                              {"saved_paper_size", "80"},    {"changelanguage", "hi"},
                                              {"primarycolor", "#123456"},   {"barcode_roll_size", "50x25"}};
        for (const QString &key : ofDevice.keys())
            PrefUtils::store().set(key, ofDevice[key]);
        PrefUtils::setTheme(true);
        PrefUtils::setLastSelectedBusinessId("12");
        SentNote::Ref unanswered = await(SentNote::write("bill", 12, {{"total", 145}}));

        // The note is still held while the session ends, like a bill whose answer hasn't come;
        // letting go of it afterwards must not remove it.
        end();
        unanswered.reset();
        QVERIFY(!Session::isOpen());
        QVERIFY(Session::begin({.token = "b", .userId = next}));
        // Stays true only if the theme and all six settings are still there.
        bool hasDevice = PrefUtils::getIsDarkTheme() == true;
        for (const QString &key : ofDevice.keys())
            hasDevice = hasDevice && PrefUtils::store().value(key) == ofDevice[key];
        QTEST(hasDevice, "keepsDevice");
        QTEST(PrefUtils::getLastSelectedBusinessId() == "12", "keepsAccount");
        const QDir notes(DataFolder::path() + "/sent");
        QFETCH(bool, keepsAccount);
        // One note is left where the account stays, otherwise none. The files may go a little
        // later, so the count is tried again until it fits.
        QTRY_COMPARE(notes.entryList(QDir::Files).size(), int(keepsAccount));
        QCOMPARE(SentNote::left("bill", 12).size(), int(keepsAccount));
    }
};

QUORVAN_TEST(SessionTest)
#include "tst_session.moc"
