#include "core/clock.h"
#include "core/storage/pref_utils.h"
#include "server/api.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"
#include "server/urls.h"
#include "testing/fake_geolocation.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QImage>
#include <QJsonArray>
#include <QSignalSpy>

// The owner's phone: a second client, signed in all the time.
class QrSignInTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void initTestCase()
    {
        m_server = std::make_unique<StandInServer>();
        QVERIFY(signIn());
        m_ownerId = PrefUtils::getUserId();
        const QString token = PrefUtils::getToken();
        endSession();

        m_phone =
            std::make_unique<SocketIoClient>([] { return SocketIoClient::Destination{Urls::baseurl(), {}}; });
        m_phone->open();
        QTRY_VERIFY(m_phone->isConnected());
        const QJsonObject login{{"id", m_ownerId}, {"product", "2"}, {"token", token}};
        QCOMPARE(await(m_phone->ask("check_login", login))["status"], true);
    }

    void cleanupTestCase()
    {
        m_phone.reset();
        m_server.reset();
    }

    void cleanup()
    {
        code()->leave();
        endSession();
    }

    void signsInAsTheOwnersDevice()
    {
        showCode();
        QVERIFY(!QImage::fromData(QByteArray::fromBase64(code()->qrImage().toLatin1())).isNull());
        scan();
        QTRY_VERIFY(Session::isOpen());
        QCOMPARE(liveChannel->userId(), m_ownerId);
        QVERIFY(PrefUtils::isStaffDevice());

        liveChannel->initializeSocket();
        QTRY_VERIFY(liveChannel->isConnected());
        m_server->control("emit", {{"event", "login_success"}, {"payload", loginSuccess()}});
        QVERIFY(!await(liveChannel->socket()->ask("status:deleted_sync", QJsonObject())).isUndefined());
        QCOMPARE(liveChannel->userId(), m_ownerId);
    }

    void nobodyIsSignedInAfterLeaving()
    {
        showCode();
        code()->leave();
        QVERIFY(code()->qrImage().isEmpty());
        QSignalSpy answered(this, &QrSignInTest::phoneAnswered);
        m_phone->on("qr_error", [this](const QJsonValue &) { Q_EMIT phoneAnswered(); });
        scan();
        QVERIFY(answered.wait());
        QVERIFY(!Session::isOpen());
    }

    void incompleteLoginsSignNobodyIn_data()
    {
        QTest::addColumn<QString>("missing");
        for (const char *key : {"user", "id", "mobile_no", "session_token"})
            QTest::newRow(key) << key;
    }

    void incompleteLoginsSignNobodyIn()
    {
        QFETCH(QString, missing);
        QJsonObject payload = loginSuccess();
        QJsonObject user = payload["user"][0].toObject();
        payload.remove(missing);
        user.remove(missing);
        if (payload.contains("user")) payload["user"] = QJsonArray{user};

        showCode();
        QSignalSpy newCode(code(), &QrSignIn::qrImageChanged);
        m_server->control("emit", {{"event", "login_success"}, {"payload", payload}});
        QVERIFY(newCode.size() || newCode.wait());
        QVERIFY(!Session::isOpen());
    }

    void theDeviceTellsWhereItIs_data()
    {
        QTest::addColumn<Geolocation::Outcome>("outcome");
        QTest::addColumn<QString>("place");
        QTest::newRow("found") << Geolocation::Outcome(Geolocation::Position{26.9124336, 75.787})
                               << "26.9124336|75.787|26.9124336, 75.787";
        QTest::newRow("refused") << Geolocation::Outcome(Geolocation::Denied) << "0|0|";
    }

    void theDeviceTellsWhereItIs()
    {
        QFETCH(Geolocation::Outcome, outcome);
        QFETCH(QString, place);
        FakeGeolocation service;
        const int connections = m_server->requests("socket.io");
        code()->initializeqrloginSocket();
        QTRY_COMPARE(m_server->requests("socket.io"), connections + 1);
        service.answer(outcome);
        QTRY_VERIFY(!code()->qrImage().isEmpty());
        QCOMPARE(service.limits(), QList<qint64>{10'000});
        scan();
        QTRY_VERIFY(Session::isOpen());

        const Reply devices = await(Api::request("devices", HttpMethod::get, "common/link_device"));
        const QJsonValue device = devices.content()["data"].toArray().last();
        QCOMPARE(device["lat"].toString() + "|" + device["lng"].toString() + "|" +
                     device["address"].toString(),
                 place);
    }

    void codesExpire()
    {
        showCode();
        QCOMPARE(code()->qrSecondsLeft(), 60);
        Clock::stopAt(Clock::now() + 60000);
        QTRY_VERIFY(code()->qrExpired());
        Clock::run();

        code()->generateQR();
        QTRY_VERIFY(!code()->qrExpired());
    }

Q_SIGNALS:
    void phoneAnswered();

private:
    static QrSignIn *code() { return liveChannel->qrSignIn(); }

    void showCode()
    {
        code()->initializeqrloginSocket();
        QTRY_VERIFY(!code()->qrImage().isEmpty());
    }

    void scan()
    {
        const QString token = m_server->control("qr_code").toString().section("qr=", 1);
        m_phone->send("verify_qr", QJsonObject{{"qrToken", token}, {"user_id", m_ownerId}});
    }

    static QJsonObject loginSuccess()
    {
        const QJsonObject user{{"id", 99}, {"mobile_no", "9000000099"}, {"name", "Somebody else"}};
        return {{"user", QJsonArray{user}}, {"session_token", "t"}, {"device_id", "9"}};
    }

    std::unique_ptr<StandInServer> m_server;
    std::unique_ptr<SocketIoClient> m_phone;
    QString m_ownerId;
};

QUORVAN_TEST(QrSignInTest)
#include "tst_qr_sign_in.moc"
