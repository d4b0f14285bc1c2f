#include "account/auth_provider.h"
#include "account/coin_history.h"
#include "core/storage/data_folder.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "dialogs/messages.h"
#include "server/session.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QFile>
#include <QImage>
#include <QJsonDocument>
#include <QQmlComponent>
#include <QSignalSpy>

using namespace Qt::StringLiterals;

static QStringList logged;
static void keepLog(QtMsgType, const QMessageLogContext &, const QString &text)
{
    logged += text;
}

class AccountTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { m_server = std::make_unique<StandInServer>(); }
    void cleanupTestCase() { m_server.reset(); }

    void init()
    {
        endSession();
        m_server->control(u"reset"_s);
        m_messages = std::make_unique<QSignalSpy>(&appContainer.read(messages), &Messages::toast);
    }

    void signsInWithTheRightCode()
    {
        const QString mobile = u"9876543210"_s;
        QVERIFY(await(authProvider->login(AuthProvider::Login, mobile)));
        QVERIFY(!authProvider->isSendingOtp());

        QVERIFY(!await(authProvider->submitphoneloginotp(mobile, u"000000"_s)));
        QVERIFY(!Session::isOpen());
        QCOMPARE(toast(), u"Invalid OTP"_s);

        QVERIFY(await(authProvider->submitphoneloginotp(mobile, u"123456"_s)));
        QVERIFY(Session::isOpen());
        QCOMPARE(PrefUtils::getMobile(), mobile);
        QCOMPARE(PrefUtils::getcountry(), u"+91"_s);
        QVERIFY(!PrefUtils::getdeviceId().isEmpty());
        QVERIFY(!PrefUtils::getreferralcode().isEmpty());
        QCOMPARE(authProvider->profile()->nameController, PrefUtils::getusername());
    }

    void screensFollowTheSameObjects()
    {
        QQmlEngine engine;
        engine.addImportPath(u"qrc:/qml"_s);
        QQmlComponent component(&engine);
        component.setData("import QtQml; import Quorvan.Account; QtObject {"
                          "property string name: AuthProvider.profile.userName;"
                          "property bool waits: AuthProvider.isSendingOtp || AuthProvider.states.loading }",
                          {});
        const std::unique_ptr<QObject> screen(component.create());
        QVERIFY2(screen, qPrintable(component.errorString()));
        PrefUtils::setusername(u"Asha"_s);
        authProvider->profile()->getUserDetails();
        QCOMPARE(screen->property("name"), u"Asha"_s);

        auto sending = authProvider->login(AuthProvider::Login, u"9876543210"_s);
        QVERIFY(screen->property("waits").toBool());
        await(std::move(sending));
        QVERIFY(!screen->property("waits").toBool());
    }

    void theLogHoldsNoSecret()
    {
        logged.clear();
        const QtMessageHandler usual = qInstallMessageHandler(keepLog);
        signIn(u"9876500000"_s);
        const QString token = PrefUtils::getToken();
        await(authProvider->logout());
        qInstallMessageHandler(usual);

        const QString log = logged.join(u'\n');
        QVERIFY(log.contains(u"auth/verifyotp"_s));
        for (const QString &secret : {token, u"123456"_s, u"9876500000"_s})
            QVERIFY(!log.contains(secret));
    }

    void aSignInCountsWholeOrNotAtAll_data()
    {
        QTest::addColumn<QByteArray>("results");
        QTest::newRow("no token") << QByteArray("{'id': '7', 'mobile_no': '9876543210'}");
        QTest::newRow("no id") << QByteArray("{'token': 'abc', 'mobile_no': '9876543210'}");
        QTest::newRow("nothing") << QByteArray("null");
    }

    void aSignInCountsWholeOrNotAtAll()
    {
        QFETCH(QByteArray, results);
        answer(u"auth/verifyotp"_s, "{'status': true, 'results': " + results + "}");
        QVERIFY(!await(authProvider->submitphoneloginotp(u"9876543210"_s, u"123456"_s)));
        QVERIFY(!Session::isOpen());
        QVERIFY(PrefUtils::getMobile().isNull());
        QVERIFY(!toast().isEmpty());
    }

    void nothingOfTheFirstUserIsLeftForTheSecond()
    {
        answer(u"auth/verifyotp"_s,
               "{'status': true, 'results': {'token': 'a', 'id': 7, 'mobile_no': 9876543210, "
               "'user_name': 'Asha', 'about': 'Tea', 'profile_photo': 'uploads/a.png', 'referral_code': "
               "'ASHA7'}}");
        signIn(u"9876543210"_s);
        Profile *profile = authProvider->profile();
        QCOMPARE(profile->nameController, u"Asha"_s);
        QCOMPARE(profile->aboutController, u"Tea"_s);
        PrefUtils::setLastSelectedBusinessId(u"3"_s);

        answer(u"user/log_out"_s, "{'success': true}");
        QVERIFY(await(authProvider->logout()));
        QVERIFY(PrefUtils::getToken().isEmpty());
        QVERIFY(PrefUtils::store().flush());
        QFile stored(DataFolder::path() + u"/preferences.json"_s);
        QVERIFY(stored.open(QIODevice::ReadOnly));
        QCOMPARE(QJsonDocument::fromJson(stored.readAll()).object().keys(),
                 QStringList(u"quorvan.last_delete_sync"_s));

        signIn(u"9876511111"_s);
        QCOMPARE(profile->userName(), u""_s);
        QVERIFY(profile->about().startsWith(u"Hi there!"));
        QVERIFY(profile->profilePhoto().isEmpty());
        QVERIFY(PrefUtils::getLastSelectedBusinessId().isNull());
        QVERIFY(PrefUtils::getreferralcode() != u"ASHA7");
    }

    void loggingOut_data()
    {
        QTest::addColumn<int>("status");
        QTest::addColumn<QByteArray>("body");
        QTest::addColumn<bool>("isOut");
        QTest::addColumn<QString>("message");
        QTest::newRow("confirmed") << 200 << QByteArray("{'success': true}") << true << "";
        QTest::newRow("over already") << 401 << QByteArray("{}") << true << "";
        QTest::newRow("refused") << 200 << QByteArray("{'success': false, 'message': 'Not now'}") << false
                                 << "Not now";
        QTest::newRow("refused without a word")
            << 200 << QByteArray("{'success': false}") << false << "Logout failed";
        QTest::newRow("no answer") << 0 << QByteArray("{}") << false << "No response from server";
    }

    void loggingOut()
    {
        QFETCH(int, status);
        QFETCH(QByteArray, body);
        QFETCH(bool, isOut);
        QFETCH(QString, message);
        signIn(u"9876543210"_s);
        answer(u"user/log_out"_s, body, status);
        QCOMPARE(await(authProvider->logout()), isOut);
        QCOMPARE(Session::isOpen(), !isOut);
        QCOMPARE(PrefUtils::getMobile().isNull(), isOut);
        QCOMPARE(messages->snackBar().text, message);
        messages->nextSnackBar();
        QVERIFY(!authProvider->isLoggingOut());
    }

    void deletingTheAccountEndsTheSession()
    {
        signIn(u"9876543210"_s);
        QVERIFY(await(authProvider->login(AuthProvider::AccountDelete, u"9876543210"_s)));
        QVERIFY(!Session::isOpen());
    }

    void theProfileKeepsWhatTheServerTook()
    {
        signIn(u"9876543210"_s);
        Profile *profile = authProvider->profile();
        const QString photo = DataFolder::path() + u"/photo.png"_s;
        QImage image(8, 8, QImage::Format_RGB32);
        image.fill(Qt::green);
        QVERIFY(image.save(photo));

        profile->nameController = u"आशा"_s;
        QVERIFY(await(profile->registeraccount(photo)));
        QCOMPARE(profile->userName(), u"आशा"_s);
        const QString stored = profile->profilePhoto();
        QVERIFY(!stored.isEmpty());
        QVERIFY(!toast().isEmpty());

        profile->nameController = u"Ravi"_s;
        answer(u"user/update_profile"_s, "{'status': false, 'message': 'No'}");
        auto removing = profile->registeraccount({}, true);
        QVERIFY(profile->profilePhoto().isEmpty());
        QVERIFY(!await(std::move(removing)));
        QCOMPARE(profile->profilePhoto(), stored);

        QVERIFY(await(profile->registeraccount({}, true)));
        QVERIFY(profile->profilePhoto().isEmpty());
        QCOMPARE(profile->userName(), u"आशा"_s); // only the photo was sent
    }

    void theSmallCallsOfTheAccount()
    {
        signIn(u"9876543210"_s);
        QVERIFY(await(authProvider->states()->Statelistlist()));
        QVERIFY(authProvider->states()->count() > 30);
        QVERIFY(await(authProvider->login_screen_img()));
        QVERIFY(await(authProvider->forceUpdate()->Getforceupdate()));

        Feedback *feedback = authProvider->feedback();
        QVERIFY(await(feedback->Submitreview(u"Quick"_s, u"4.5"_s)));
        QVERIFY(feedback->isFeedbackSent());
    }

    void coinsComeWithOrWithoutTheirHistory()
    {
        signIn(u"9876543210"_s);
        QVERIFY(await(coinHistory->getcoin_history(true)));
        QCOMPARE(coinHistory->coinBalance(), 150);
        QCOMPARE(coinHistory->count(), 0);

        auto entries = coinHistory->getcoin_history(false);
        QVERIFY(!coinHistory->wasLoaded());
        QVERIFY(await(entries));
        QCOMPARE(coinHistory->rows().value(0).amount, 100);

        answer(u"common/get_coin_history"_s, "{'status': false, 'message': 'Not now'}");
        QVERIFY(!await(coinHistory->getcoin_history(false)));
        QCOMPARE(toast(), u"Not now"_s);
        QCOMPARE(coinHistory->coinBalance(), 150);
        QCOMPARE(coinHistory->count(), 2);

        endSession();
        QCOMPARE(coinHistory->coinBalance(), 0);
        QCOMPARE(coinHistory->count(), 0);
    }

    void versions_data()
    {
        QTest::addColumn<QString>("server");
        QTest::addColumn<QString>("app");
        QTest::addColumn<int>("result"); // 9: none
        QTest::newRow("numbers, not texts") << "1.0.10"
                                            << "1.0.9" << 1;
        QTest::newRow("same") << "1.1.0"
                              << "1.1.0" << 0;
        QTest::newRow("older") << "1.0.9"
                               << "1.1.0" << -1;
        QTest::newRow("major") << "2"
                               << "1.9.9" << 1;
        QTest::newRow("only as many as the server's") << "1.2"
                                                      << "1.2.5" << 0;
        QTest::newRow("more than ours") << "1.2.0.1"
                                        << "1.2.0" << 9;
        QTest::newRow("no number") << "1.x"
                                   << "1.2" << 9;
    }

    void versions()
    {
        QFETCH(QString, server);
        QFETCH(QString, app);
        QFETCH(int, result);
        QCOMPARE(ForceUpdate::compareVersions(server, app).value_or(9), result);
    }

    void asksForAnUpdate()
    {
        ForceUpdate *update = authProvider->forceUpdate();
        answer(u"setting/force_updates"_s, "{'success': true}");
        QVERIFY(await(update->Getforceupdate()));
        QVERIFY(!update->isRequired());

        answer(u"setting/force_updates"_s, "{'success': true, 'AppForceUpdate': {'current_version': '99.0', "
                                           "'release_note': '[\\\"Faster\\\", \\\"Safer\\\"]'}}");
        QVERIFY(await(update->Getforceupdate()));
        QVERIFY(update->isRequired());
        QCOMPARE(update->releaseNotes(), QStringList({u"Faster"_s, u"Safer"_s}));
    }

    void theCoinHistoryHasKeysOfItsOwn()
    {
        const auto parsed = [](const char *text) { return QJsonDocument::fromJson(text).object(); };
        const QJsonObject json =
            parsed(R"({"status": true, "message": null, "coin_balance": 40, "refer_coin_Balance": 25, )"
                   R"("results": [], "pagination": null})");
        QCOMPARE(CoinHistoryListModel::fromJson(json)->toJson(), json);
        QVERIFY(!CoinHistoryListModel::fromJson(parsed(R"({"refer_coin_balance": 25})"))->referCoinBalance);
    }

private:
    // The next call of this path is answered so; ' stands for " in the body.
    void answer(const QString &path, QByteArray body, int status = 200)
    {
        m_server->control(u"fail"_s,
                          {{u"path"_s, path},
                           {u"status"_s, status},
                           {u"times"_s, 1},
                           {u"body"_s, QJsonDocument::fromJson(body.replace('\'', '"')).object()}});
    }

    void signIn(const QString &mobile)
    {
        QVERIFY(await(authProvider->submitphoneloginotp(mobile, u"123456"_s)));
    }

    QString toast() const
    {
        return m_messages->isEmpty() ? QString() : m_messages->last().value(0).toString();
    }

    std::unique_ptr<StandInServer> m_server;
    std::unique_ptr<QSignalSpy> m_messages;
};

QUORVAN_TEST(AccountTest)
#include "tst_account.moc"
