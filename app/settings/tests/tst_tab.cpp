#include "account/auth_provider.h"
#include "account/coin_history.h"
#include "core/deployment.h"
#include "core/theme.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "server/live/chat_user_list_provider.h"
#include "testing/sign_in.h"
#include "testing/staff_device.h"
#include "testing/test_window.h"
#include <QClipboard>
#include <QGuiApplication>
#include <QQuickItem>

using namespace Qt::StringLiterals;

static const QString coins = u"common/get_coin_history"_s;
static const QString feedback = u"common/submitfeedback"_s;

class SettingsTabTest : public QObject {
    Q_OBJECT
    StandInServer server;
    std::optional<TestWindow> window;

    // Emptying the stack first means that the page is built anew even if the same one is already
    // open, which the test of the late answer needs.
    static void open(const QString &page)
    {
        rootNavigator->replaceAll(u"NodataPage"_s);
        rootNavigator->push(page);
    }

    static bool isOpen(const QString &page) { return rootNavigator->holds(page); }

    // Replaces the server's usual reply for a path. With the default status it serves for unusual
    // good replies as well as for failures. The tests count on it being used up by one request:
    // after a 502, the next try succeeds without further preparation.
    void answer(const QString &path, const QJsonValue &body, int status = 200)
    {
        server.control(u"fail"_s, {{"path", path}, {"status", status}, {"body", body}});
    }

    QList<QJsonObject> feedbackSent()
    {
        QList<QJsonObject> sent;
        for (const QJsonObject &request : server.received(feedback))
            sent += request[u"fields"].toObject();
        return sent;
    }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        server.control(u"reset"_s);
        QVERIFY(signIn());
        window.emplace(QSize(400, 720));
    }

    // The navigator and the dialogs are shared by the tests, so their pages and sheets are closed
    // here, while the window still exists.
    void cleanup()
    {
        rootNavigator->reset();
        openDialogs->closeSheets();
        window.reset();
        endSession();
    }

    void whatHasNoButtonIsScrolledToByKeys()
    {
        open(u"ShareandInvite"_s);
        const auto isInSight = [this](const QString &text) {
            const QQuickItem *item = window->find(text);
            return item && item->mapToScene({0, item->height()}).y() <= window->height();
        };
        const QString last = u"Your friend registers with your code."_s;
        QTRY_VERIFY(window->find(last) && !isInSight(last));
        // Ten steps at most, so that a button which is never reached fails the test instead of
        // hanging it.
        for (int tabs = 0; tabs < 10 && window->activeFocusItem()->property("text") != u"Share Link"_s;
             ++tabs)
            window->press(Qt::Key_Tab);
        window->press(Qt::Key_PageDown);
        QTRY_VERIFY(isInSight(last));
    }

    void entries_data()
    {
        QTest::addColumn<bool>("isStaff");
        QTest::addColumn<QString>("operators");
        QTest::addColumn<QStringList>("beyondEverybodys");
        const QStringList owners{"Edit profile", "Linked Devices", "Delete Account", "Logout"};
        QTest::newRow("owner") << false << "" << owners;
        QTest::newRow("staff") << true << "" << QStringList();
        // The list "7, 1" makes the signed-in account an operator, despite the space. In "11,21,"
        // the digit 1 occurs only inside other numbers, so this row fails if the list is searched
        // as plain text.
        QTest::newRow("operator") << false << "7, 1" << owners + QStringList{"Server Health"};
        QTest::newRow("other operators") << false << "11,21," << owners;
    }

    void entries()
    {
        QFETCH(bool, isStaff);
        QFETCH(QString, operators);
        Deployment::use({{"operatorIds", operators}});
        QVERIFY(beginAgain(isStaff));
        open(u"SettingScreen"_s);
        for (const char *entry : {"Asha Sharma", "Policies", "Share & Invite", "Settings", "Feedback"})
            QVERIFY2(window->find(entry), entry);

        QStringList shown{"Edit profile", "Linked Devices", "Delete Account", "Logout", "Server Health"};
        // What the window lacks is struck from the full list. The order stays that of the list, so
        // the rows above must name their entries in the same order.
        shown.removeIf([this](const QString &entry) { return !window->find(entry); });
        QTEST(shown, "beyondEverybodys");
    }

    void whoeverDeletesHisAccountIsToldWhatWouldBeLost()
    {
        // Counts as unfinished work for as long as it lives, here to the end of the test, and so
        // brings the warning into the question.
        const UnfinishedWork::UnderWay paper;
        open(u"SettingScreen"_s);
        QVERIFY(window->click("Delete Account"));
        QTRY_VERIFY(window->find("Are you sure want to Delete Account\nSomething is still being saved or "
                                 "printed. It may be left unfinished."));
    }

    void thePointsAreReadAnewWhenTheirPageOpens()
    {
        open(u"SettingScreen"_s);
        QTRY_COMPARE(coinHistory->coinBalance(), 150);
        QCOMPARE(coinHistory->count(), 0);

        open(u"ShareandInvite"_s);
        QVERIFY(window->click("Point History"));
        QTRY_VERIFY(window->find("Imran Khan joined with your code @9123456780"));
        QVERIFY(window->find("Welcome to Quorvan"));

        open(u"SettingScreen"_s);
        // The balance was 150 before, so 250 can only come from a request made after this line.
        answer(coins, QJsonObject{{"status", true}, {"coin_balance", 250}});
        open(u"ShareandInvite"_s);
        QTRY_VERIFY(window->find("250 "));
    }

    // Each row gives the part of the reply that matters and the texts it must lead to. Thousands
    // are grouped in threes, also below zero. Type 1 is a credit; type 2 and a null type are
    // debits. A debit shows one minus sign whether the amount arrives as 40 or as -40.
    void points_data()
    {
        QTest::addColumn<QJsonObject>("reply");
        QTest::addColumn<QStringList>("shown");
        const auto balance = [](int points) { return QJsonObject{{"coin_balance", points}}; };
        const auto entry = [](const QJsonValue &type, int amount) {
            return QJsonObject{
                {"results", QJsonArray{QJsonObject{{"id", 1}, {"type", type}, {"amount", amount}}}}};
        };
        QTest::newRow("nothing") << QJsonObject()
                                 << QStringList{"0 ", " PTS",
                                                "Boom! You receive +10 PTS instantly in your balance."};
        QTest::newRow("999") << balance(999) << QStringList{"999 "};
        QTest::newRow("1000") << balance(1000) << QStringList{"1,000 "};
        QTest::newRow("1234567") << balance(1234567) << QStringList{"1,234,567 "};
        QTest::newRow("-1234") << balance(-1234) << QStringList{"-1,234 "};
        QTest::newRow("reward") << QJsonObject{{"refer_coin_Balance", 25}}
                                << QStringList{"Earn +25 PTS instantly for every friend who joins!"};
        QTest::newRow("credit") << entry(1, 40) << QStringList{"+40", "Credit"};
        QTest::newRow("debit") << entry(2, 40) << QStringList{"-40", "Debit"};
        QTest::newRow("debit with its sign") << entry(2, -40) << QStringList{"-40", "Debit"};
        QTest::newRow("no type") << entry({}, 40) << QStringList{"-40", "Debit"};
    }

    void points()
    {
        QFETCH(QJsonObject, reply);
        QFETCH(QStringList, shown);
        reply[u"status"] = true;
        answer(coins, reply);
        open(u"ShareandInvite"_s);
        QTRY_VERIFY(!coinHistory->loading());
        if (reply.contains(u"results")) QVERIFY(window->click("Point History"));
        for (const QString &text : shown)
            QTRY_VERIFY2(window->find(text), qPrintable(text));
    }

    void aHistoryThatFailedCanBeAskedForAgain()
    {
        answer(coins, u"<html>Bad Gateway</html>"_s, 502);
        open(u"ShareandInvite"_s);
        QVERIFY(window->click("Point History"));
        QVERIFY(window->click("Retry"));
        QTRY_VERIFY(window->find("+100"));
        QVERIFY(window->find("150 "));
    }

    void theReferralCodeShowsAsSoonAsItArrives()
    {
        const QString code = PrefUtils::getreferralcode();
        // Signing in has already stored the code. It is blanked so that the page opens without
        // one, and the live channel then has to bring it while the page is open.
        PrefUtils::setreferralcode({});
        open(u"ShareandInvite"_s);
        QVERIFY(window->find(u"—"_s));
        QVERIFY(!window->find("Copy")->isEnabled());

        liveChannel->initializeSocket();
        QTRY_VERIFY(window->find(code));
        QVERIFY(window->click("Copy"));
        QCOMPARE(QGuiApplication::clipboard()->text(), code);

        QVERIFY(window->click("Share Link"));
        QTRY_COMPARE(openDialogs->sheets()->rowCount(), 1);
    }

    void aThemeIsChosenAndMarked()
    {
        open(u"SettingsAccount"_s);
        QVERIFY(window->click("Theme"));
        QVERIFY(window->click("Dark"));
        QVERIFY(theme->darkMode());
        QTRY_VERIFY(!window->find("Choose theme"));

        // The keyboard begins at the one that is chosen.
        QVERIFY(window->click("Theme"));
        QTRY_VERIFY(window->find("Choose theme"));
        // Dark was chosen above, so one step up lands on Light.
        window->press(Qt::Key_Up);
        window->press(Qt::Key_Return);
        QCOMPARE(theme->choice(), Theme::Light);
        QTRY_VERIFY(!window->find("Choose theme"));

        QVERIFY(window->click("Theme"));
        QVERIFY(window->click("System default"));
        // Following the system is stored as no value at all, not as false.
        QCOMPARE(PrefUtils::getIsDarkTheme(), std::nullopt);
    }

    void feedbackStaysUntilTheServerHasIt()
    {
        open(u"FeedBackScreen"_s);
        window->type(u"Too slow"_s);
        window->press(Qt::Key_Backtab);
        // The rating starts at 0.5 and each key adds a half: 0.5 + 5 × 0.5 = 3.0, which the page
        // calls Average.
        for (int half = 0; half < 5; ++half)
            window->press(Qt::Key_Right);

        answer(feedback, QJsonObject{{"status", false}, {"msg", "Not today"}});
        QVERIFY(window->click("Submit"));
        QTRY_VERIFY(window->find("Not today"));
        answer(feedback, u"<html>Bad Gateway</html>"_s, 502);
        QVERIFY(window->click("Submit"));
        QTRY_VERIFY(window->find("Submit"));
        window->press(Qt::Key_Escape);
        QTRY_VERIFY(window->find("Discard unsaved changes?"));
        // The first Escape asks whether to discard; this one closes the question and must leave
        // text and rating as they were.
        window->press(Qt::Key_Escape);
        QTRY_VERIFY(!window->find("Discard unsaved changes?"));
        QVERIFY(window->find("Too slow") && window->find(u"😐 Average"_s));

        QVERIFY(window->click("Submit"));
        QTRY_VERIFY(!isOpen(u"FeedBackScreen"_s));
        // The refused attempt and the failed one reached the server too, so the accepted one is
        // the third.
        QCOMPARE(feedbackSent().size(), 3);
        QCOMPARE(feedbackSent().last()[u"description"], u"Too slow"_s);
        QCOMPARE(feedbackSent().last()[u"rate"], u"3.0"_s);
    }

    void feedbackNeedsAText_beItABlank()
    {
        open(u"FeedBackScreen"_s);
        QVERIFY(window->click("Submit"));
        QTRY_VERIFY(window->find("Please Enter Feedback"));

        QVERIFY(window->click("Add Feedback"));
        window->type(u" "_s);
        QVERIFY(window->click("Submit"));
        QTRY_VERIFY(!isOpen(u"FeedBackScreen"_s));
        // One request in all: the Submit without a text was stopped on the page. A single blank
        // counts as a text, and the untouched rating goes out as 0.5.
        QCOMPARE(feedbackSent().size(), 1);
        QCOMPARE(feedbackSent().last()[u"rate"], u"0.5"_s);
    }

    void aLateAnswerToFeedbackClosesNoOtherPage()
    {
        // Ten minutes keep the answer back until the delay is set to 0 below. By then a second
        // page of the same name is open, which the answer to the first must not close.
        server.control(u"delay"_s, {{"path", feedback}, {"ms", 600000}});
        open(u"FeedBackScreen"_s);
        window->type(u"Good"_s);
        QVERIFY(window->click("Submit"));
        QTRY_COMPARE(server.requests(feedback), 1);

        open(u"FeedBackScreen"_s);
        server.control(u"delay"_s, {{"path", feedback}, {"ms", 0}});
        QTRY_VERIFY(authProvider->feedback()->isFeedbackSent());
        QTRY_VERIFY(window->find("Submit"));
        QVERIFY(!window->find("Good"));
    }
};

QUORVAN_TEST(SettingsTabTest)
#include "tst_tab.moc"
