#include "core/clock.h"
#include "core/storage/pref_utils.h"
#include "scanner/remote_scan.h"
#include "scanner/scan_sender.h"
#include "server/live/chat_user_list_provider.h"
#include "server/live/live_events.h"
#include "server/session.h"
#include "testing/other_device.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QSignalSpy>

using namespace std::chrono_literals;

// This program at one end, and another device of the same account at the other.
class RemoteScanTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void initTestCase()
    {
        m_server = std::make_unique<StandInServer>();
        QVERIFY(signIn());
        liveChannel->initializeSocket();
        QTRY_VERIFY(liveChannel->isConnected());
        LiveEvents::on("prodoct_scan", [this](const QJsonObject &request) { m_request = request; });

        m_other = std::make_unique<OtherDevice>();
        m_other->on("prodoct_scan_result",
                    [this](const QJsonValue &result) { m_results += result["barcode"].toString(); });
        m_other->on("prodoct_scan", [this](const QJsonValue &request) { m_request = request.toObject(); });
    }

    void cleanupTestCase()
    {
        m_other.reset();
        endSession();
        m_server.reset();
    }

    void init()
    {
        m_results.clear();
        m_request = {};
        Clock::stopAt(m_start);
    }
    void cleanup()
    {
        m_server->resume();
        Clock::run();
    }

    void sendsEachCodeOnce()
    {
        ScanSender sender;
        askFor(sender);
        const auto see = [&](qint64 time, const QString &code) {
            Clock::stopAt(m_start + time);
            sender.detect(code);
        };
        see(0, " 8901058851427 ");
        see(699, "SKU-000123"); // in the pause after a code
        see(700, "SKU-000123");
        see(2999, "8901058851427"); // still before the camera
        see(2999, "  ");
        see(3000, "8901058851427");
        QTRY_COMPARE(sender.sentCount(), 3);
        QCOMPARE(sender.sendState(), ScanSender::Ok);
        QTRY_COMPARE(m_results, QStringList({"8901058851427", "SKU-000123", "8901058851427"}));
    }

    void givesUpAfterEightSeconds()
    {
        ScanSender sender;
        askFor(sender);
        m_server->pause();
        sender.detect("8901058851427");
        auto givenUpSooner = liveChannel->socket()->ask("sku:generate", {}, 7999ms);
        Clock::stopAt(m_start + 7999);
        await(std::move(givenUpSooner)); // behind the sender's question, were that due
        QCOMPARE(sender.sendState(), ScanSender::Sending);
        Clock::stopAt(m_start + 8000);
        QTRY_COMPARE(sender.sendState(), ScanSender::Failed);
        QCOMPARE(sender.statusText(), "The server did not answer");
        QCOMPARE(sender.sentCount(), 0);
    }

    void aRefusedCodeMayComeAgainAfterThePause()
    {
        ScanSender sender;
        askFor(sender);
        await(m_other->ask("prodoct_scan_close", QJsonObject{{"request_id", m_request["request_id"]}}));
        sender.detect("SKU-000123");
        QTRY_COMPARE(sender.sendState(), ScanSender::Failed);
        QCOMPARE(sender.statusText(), "The till no longer waits for codes");

        askFor(sender);
        Clock::stopAt(m_start + 700);
        sender.detect("SKU-000123");
        QTRY_COMPARE(sender.sentCount(), 1);
    }

    void theScreenMayCloseMeanwhile()
    {
        auto sender = std::make_unique<ScanSender>();
        askFor(*sender);
        sender->detect("SKU-000123");
        sender.reset();
        QTRY_COMPARE(m_results, QStringList("SKU-000123"));
    }

    void takesOnlyWhatItAskedFor()
    {
        QSignalSpy scanned(remoteScan.operator->(), &RemoteScan::scanned);
        const auto resultArrives = [&](const QJsonValue &requestId, const QString &barcode) {
            const QJsonObject result{{"request_id", requestId}, {"barcode", barcode}};
            m_server->control("emit", {{"event", "prodoct_scan_result"}, {"payload", result}});
            await(liveChannel->socket()->ask("sku:generate", QJsonObject())); // behind the result
        };
        resultArrives("", "early");

        const RemoteScan::Outcome opened = await(remoteScan->openProductScan(1));
        QVERIFY(opened.accepted);
        QCOMPARE(opened.message, "Scan with your phone");
        QTRY_VERIFY(m_request.contains("request_id"));
        const QJsonValue requestId = m_request["request_id"];
        resultArrives("another", "for another till");
        m_request["barcode"] = "8901058851427";
        QCOMPARE(await(m_other->ask("prodoct_scan", m_request))["status"], true);
        QTRY_COMPARE(scanned.size(), 1);
        QCOMPARE(scanned[0][0], "8901058851427");
        remoteScan->receive({{"request_id", requestId}, {"barcode", 8901058851427.0}}); // not as a text
        QCOMPARE(scanned.takeLast()[0], "8901058851427");

        remoteScan->closeScan();
        resultArrives(requestId, "late");
        QCOMPARE(await(m_other->ask("prodoct_scan", m_request))["status"], false);
        QCOMPARE(scanned.size(), 1);
    }

    void aDoubleClickLeavesOneRequestOpen()
    {
        QSignalSpy scanned(remoteScan.operator->(), &RemoteScan::scanned);
        const auto first = remoteScan->openProductScan(1);
        QVERIFY(await(remoteScan->openProductScan(1)).accepted);
        await(liveChannel->socket()->ask("sku:generate", QJsonObject())); // behind what was closed
        m_request["barcode"] = "8901058851427";
        QCOMPARE(await(m_other->ask("prodoct_scan", m_request))["status"], true);
        QTRY_COMPARE(scanned.size(), 1);
        remoteScan->closeScan();
    }

private:
    void askFor(ScanSender &sender)
    {
        m_request = {};
        const QJsonObject order{{"user_id", PrefUtils::getUserId().toInt()}, {"business_id", 1}};
        QCOMPARE(await(m_other->ask("open_prodoct_scan", order))["status"], true);
        QTRY_VERIFY(m_request.contains("request_id"));
        sender.setProperty("scanRequest", m_request.toVariantMap());
    }

    const qint64 m_start = 1'000'000;
    std::unique_ptr<StandInServer> m_server;
    std::unique_ptr<OtherDevice> m_other;
    QStringList m_results;
    QJsonObject m_request;
};

QUORVAN_TEST(RemoteScanTest)
#include "tst_remote_scan.moc"
