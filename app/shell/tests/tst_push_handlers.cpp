#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "business/pos_updates.h"
#include "core/clock.h"
#include "core/smart_ssl_override.h"
#include "core/storage/pref_utils.h"
#include "core/theme.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "platform/platform_services.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"
#include "server/urls.h"
#include "testing/fake_multimedia.h"
#include "testing/replaced.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QHttpMultiPart>
#include <QJsonDocument>
#include <QNetworkReply>
#include <QSignalSpy>

using namespace Qt::StringLiterals;

// The owner's phone: a second client, signed in all the time.
class OwnersPhone {
public:
    explicit OwnersPhone(const QString &userId, const QString &token)
        : live([] { return SocketIoClient::Destination{Urls::baseurl(), {}}; }),
          m_userId(userId),
          m_token(token),
          m_http(SmartSSLOverride::createHttpClient(nullptr))
    {
        live.setIntroduction([this]() -> QCoro::Task<bool> {
            co_await live.ask(
                u"check_login"_s,
                QJsonObject{{u"id"_s, m_userId}, {u"product"_s, u"2"_s}, {u"token"_s, m_token}});
            co_await live.ask(u"joinself"_s, QJsonObject{{u"id"_s, m_userId}});
            co_return true;
        });
        live.open();
    }

    void scan(const QString &code)
    {
        live.send(u"verify_qr"_s,
                  QJsonObject{{u"qrToken"_s, code.section(u"qr="_s, 1)}, {u"user_id"_s, m_userId}});
    }

    void logOut(const QString &device)
    {
        QHttpMultiPart form(QHttpMultiPart::FormDataType);
        QHttpPart id;
        id.setHeader(QNetworkRequest::ContentDispositionHeader, u"form-data; name=\"id\""_s);
        id.setBody(device.toLatin1());
        form.append(id);
        finish(m_http->post(request(u"common/link_log_out"_s), &form));
    }

    // The device may use this sub-module of this business, and nothing else.
    void permit(const QString &device, int business, int subModule)
    {
        const QJsonObject allowed{
            {QString::number(subModule), QJsonObject{{u"allow"_s, true}, {u"status"_s, true}}}};
        const QJsonObject module{{u"module_id"_s, 1}, {u"status"_s, true}, {u"permission"_s, allowed}};
        const QJsonObject rights{{u"business_id"_s, business}, {u"module"_s, QJsonArray{module}}};
        const QJsonObject order{
            {u"device_id"_s, device.toInt()}, {u"name"_s, u"Till"_s}, {u"permission"_s, QJsonArray{rights}}};
        QNetworkRequest upsert = request(u"permission/upsert"_s);
        upsert.setHeader(QNetworkRequest::ContentTypeHeader, u"application/json"_s);
        finish(m_http->post(upsert, QJsonDocument(order).toJson()));
    }

    SocketIoClient live;

private:
    QNetworkRequest request(const QString &path) const
    {
        QNetworkRequest request(QUrl(Urls::baseurl() + u"api/"_s + path));
        request.setRawHeader("authorization", "Bearer " + m_token.toUtf8());
        return request;
    }

    static void finish(QNetworkReply *reply)
    {
        QSignalSpy(reply, &QNetworkReply::finished).wait();
        QCOMPARE(QJsonDocument::fromJson(reply->readAll())[u"success"], true);
        reply->deleteLater();
    }

    QString m_userId;
    QString m_token;
    std::unique_ptr<QNetworkAccessManager> m_http;
};

// This program is a till that the owner has linked by its code.
class PushHandlersTest : public QObject {
    Q_OBJECT

    std::unique_ptr<StandInServer> m_server;
    std::unique_ptr<OwnersPhone> m_phone;
    Connectivity *m_network = nullptr;
    int m_updates = 0;
    QList<int> m_reloads;

    // Whatever the server has sent before is here then.
    static void catchUp()
    {
        QVERIFY(!await(liveChannel->socket()->ask(u"sku:generate"_s, QJsonObject())).isUndefined());
    }

    void tell(const QString &event, const QJsonObject &payload)
    {
        m_server->control(u"emit"_s, {{u"event"_s, event}, {u"payload"_s, payload}});
        catchUp();
    }

    static int businessNo(int row) { return business->businessList()->rows().value(row).businessId; }

private Q_SLOTS:
    void initTestCase()
    {
        auto network = std::make_unique<Connectivity>();
        m_network = network.get();
        platformServices().connectivity = std::move(network);
        PosUpdates::onUpdate([this](const QJsonObject &) { ++m_updates; });
        PosUpdates::onReload([this] { m_reloads += business->id(); }, {u"addguest"_s, u"sendtokot"_s});

        m_server = std::make_unique<StandInServer>();
        QVERIFY(signIn());
        m_phone = std::make_unique<OwnersPhone>(PrefUtils::getUserId(), PrefUtils::getToken());
        endSession();
        QTRY_VERIFY(m_phone->live.isConnected());
    }

    void init()
    {
        QrSignIn *code = liveChannel->qrSignIn();
        code->initializeqrloginSocket();
        QTRY_VERIFY(!code->qrImage().isEmpty());
        m_phone->scan(m_server->control(u"qr_code"_s).toString());
        QTRY_VERIFY(Session::isOpen());
        liveChannel->initializeSocket();
        QTRY_VERIFY(liveChannel->isConnected());
        QVERIFY(await(business->MyBusineesList()));
        catchUp();
        m_updates = 0;
        m_reloads.clear();
    }

    void cleanup()
    {
        Clock::run();
        endSession();
    }

    void cleanupTestCase()
    {
        m_phone.reset();
        m_server.reset();
        platformServices().connectivity.reset();
    }

    void newRightsCountAtOnce()
    {
        const QString till = PrefUtils::getdeviceId();
        m_phone->permit(till, businessNo(0), PermissionProvider::SaleInvoice);
        QTRY_VERIFY(permissionProvider->hasSubPermissionAny(businessNo(0)));
        QCOMPARE(business->id(), businessNo(0));

        m_phone->permit(till, businessNo(1), PermissionProvider::Tables);
        QTRY_COMPARE(openDialogs->sheets()->rowCount(), 1); // the user is told first
        QCOMPARE(business->id(), businessNo(0));
        openDialogs->closeSheets();
        QTRY_COMPARE(business->id(), businessNo(1));
        QVERIFY(!permissionProvider->hasSubPermissionAny(businessNo(0)));

        const int asked = m_server->requests(u"permission/"_s + till);
        tell(u"permission_update"_s, {{u"device_id"_s, u"99999"_s}});
        QCOMPARE(m_server->requests(u"permission/"_s + till), asked);
    }

    void theOwnerCanLogTheTillOut()
    {
        panelNavProvider->push(u"BARScannerScreen"_s);
        m_phone->logOut(PrefUtils::getdeviceId());
        QTRY_VERIFY(!Session::isOpen());
        QVERIFY(business->businessList()->rows().isEmpty() && !business->id());
        QVERIFY(permissionProvider->devicePermission().isEmpty());
        QVERIFY(!panelNavProvider->canPop());
        QVERIFY(PrefUtils::getUserId().isEmpty() && !liveChannel->isConnected());
    }

    void theBrandColourChangesAtOnce_data()
    {
        QTest::addColumn<QString>("sent");
        QTest::addColumn<QString>("shown");
        QTest::newRow("colour") << u"#AA0055"_s << u"#aa0055"_s;
        QTest::newRow("short form") << u"#0A5"_s << u"#00aa55"_s;
        QTest::newRow("no colour") << u"red"_s << u"#123456"_s;
    }

    void theBrandColourChangesAtOnce()
    {
        QFETCH(QString, sent);
        theme->changeAccent(u"#123456"_s);
        tell(u"theme_change"_s, {{u"data"_s, QJsonObject{{u"app_color"_s, sent}}}});
        QTEST(theme->primaryColor().name(), "shown");
        QTEST(PrefUtils::getprimarycolor(), "shown");
    }

    void theBrandingIsReadForgivinglyAndKept()
    {
        const auto held = [] { return *liveChannel->themeModel().data; };
        const QJsonObject odd{{"app_color", "#AA0055"}, {"id", "4"},     {"banner_status", 1},
                              {"createdAt", ""},        {"app_icon", 7}, {"bussiness_list_status", true}};
        tell(u"theme_change"_s, {{u"data"_s, odd}});
        tell(u"theme_change"_s, {{u"message"_s, u"without a record"_s}});
        QCOMPARE(theme->primaryColor().name(), u"#aa0055"_s);
        QVERIFY(held().id == 4 && !held().bannerStatus && !held().createdAt.isValid());

        const QJsonObject written = held().toJson();
        QCOMPARE(written.size(), 20);
        QCOMPARE(written[u"app_icon"], 7);
        QCOMPARE(written[u"bussiness_list_status"], false);
    }

    void aBurstOfUpdatesIsOneReload()
    {
        const auto send = [this](const QString &action, int business) {
            const int before = m_updates;
            m_phone->live.send(u"pos_update"_s, QJsonObject{{u"action"_s, action},
                                                            {u"businessid"_s, QString::number(business)}});
            QTRY_COMPARE(m_updates, before + 1);
        };
        Clock::stopAt(0);
        send(u"addguest"_s, business->id());
        Clock::stopAt(100);
        send(u"sendtokot"_s, business->id());
        Clock::stopAt(399);
        // Of the other business: neither a reload nor a reason to wait for one.
        PosUpdates::receive({{u"action"_s, u"addguest"_s}, {u"businessid"_s, businessNo(1)}});
        QVERIFY(m_reloads.isEmpty());
        Clock::stopAt(400);
        QCOMPARE(m_reloads, QList{business->id()});

        send(u"unheard_of"_s, business->id());
        Clock::stopAt(10'000);
        QCOMPARE(m_reloads.size(), 1);
    }

    void aWantedScanOpensTheScannerOnce()
    {
        const Replaced camera(platformServices().multimedia, std::make_unique<FakeMultimedia>());
        const QJsonObject till{{u"user_id"_s, PrefUtils::getUserId().toInt()},
                               {u"business_id"_s, business->id()}};
        QVERIFY(await(liveChannel->socket()->ask(u"open_prodoct_scan"_s, till))[u"status"] == true);
        catchUp();
        QVERIFY(!panelNavProvider->canPop()); // it was this device that asked

        Clock::stopAt(0);
        const QString request =
            await(m_phone->live.ask(u"open_prodoct_scan"_s, till))[u"request_id"].toString();
        QTRY_VERIFY(panelNavProvider->canPop());
        const QVariantMap wanted = panelNavProvider->current()->properties()[u"scanRequest"_s].toMap();
        QCOMPARE(wanted[u"request_id"_s].toString(), request);

        const QString next = await(m_phone->live.ask(u"open_prodoct_scan"_s, till))[u"request_id"].toString();
        const auto served = [] {
            return panelNavProvider->current()
                ->properties()[u"scanRequest"_s]
                .toMap()[u"request_id"_s]
                .toString();
        };
        QTRY_COMPARE(served(), next);
        panelNavProvider->pop();
        QVERIFY(!panelNavProvider->canPop()); // the scanner of the earlier request is gone
        tell(u"prodoct_scan"_s, QJsonObject::fromVariantMap(wanted));
        QVERIFY(!panelNavProvider->canPop());
    }

    void deletedStatusesFollowWhenTheNetworkReturns()
    {
        const auto nextPage = [this](const QString &cursor) {
            const QJsonObject page{{u"success"_s, true},
                                   {u"rows"_s, QJsonArray{QJsonObject{{u"qeltms_id"_s, u"1"_s}}}},
                                   {u"nextCursor"_s, cursor},
                                   {u"hasMore"_s, true}};
            m_server->control(u"fail"_s,
                              {{u"path"_s, u"status:deleted_sync"_s}, {u"status"_s, 200}, {u"body"_s, page}});
        };
        for (const QString &cursor : {u"5"_s, u"6"_s, u"6"_s, u"7"_s})
            nextPage(cursor);
        liveChannel->stories = {{.id = u"1"_s}, {.id = u"2"_s}};
        Clock::stopAt(0);
        Q_EMIT m_network->changed(true);
        Clock::stopAt(799);
        catchUp();
        QCOMPARE(PrefUtils::getLastStatusDeleteSyncCursor(), QString());
        Clock::stopAt(800);
        QTRY_COMPARE(PrefUtils::getLastStatusDeleteSyncCursor(), u"6"_s);
        for (int page = 0; page < 3; ++page)
            catchUp();
        QCOMPARE(PrefUtils::getLastStatusDeleteSyncCursor(),
                 u"6"_s); // the server repeated itself, so that was the end
        QCOMPARE(liveChannel->stories.size(), 1);
        QCOMPARE(liveChannel->stories[0].id, u"2"_s);
    }
};

QUORVAN_TEST(PushHandlersTest)
#include "tst_push_handlers.moc"
