#include "cart/scanning/bill_scanner.h"
#include "navigation/panel_navigation_provider.h"
#include "platform/platform_services.h"
#include "scanner/scan_requests.h"
#include "server/live/chat_user_list_provider.h"
#include "testing/fake_multimedia.h"
#include "testing/other_device.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"

using namespace Qt::StringLiterals;

static const QString wanted = u"Another till wants products scanned"_s, scanner = u"BARScannerScreen"_s;
static const QString eggs = u"890100000006"_s;

// Another till of the shop presses "Activate Scanner" while this one is at work, or has nothing to do.
class ScanRequestTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::optional<TestWindow> m_window;
    std::unique_ptr<OtherDevice> m_other;
    FakeMultimedia *m_multimedia = nullptr;
    QJsonValue m_request;
    QStringList m_codes;

    bool shows(const QString &text) const { return m_window->find(text); }
    QString keyboardPlace() const { return m_window->activeFocusItem()->objectName(); }
    void askForCodes()
    {
        const QJsonObject order{{"user_id", PrefUtils::getUserId().toInt()}, {"business_id", 1}};
        const QJsonValue answer = await(m_other->ask(u"open_prodoct_scan"_s, order));
        QCOMPARE(answer[u"status"], true);
        m_request = answer[u"request_id"];
    }
    void endRequest() { m_other->send(u"prodoct_scan_close"_s, QJsonObject{{"request_id", m_request}}); }
    void beginBill()
    {
        m_window->press(Qt::Key_F2);
        QTRY_COMPARE(keyboardPlace(), u"productSearch"_s);
        m_window->scan(eggs);
        QTRY_VERIFY(m_window->read().contains(u"ITEMS(1)"_s));
    }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        auto multimedia = std::make_unique<FakeMultimedia>();
        m_multimedia = multimedia.get();
        platformServices().multimedia = std::move(multimedia);
        m_window.emplace(QSize(1280, 900));
        QVERIFY(signIn());
        QTRY_VERIFY(shows(u"New Bill"_s) && liveChannel->isConnected());
        m_other = std::make_unique<OtherDevice>();
        m_codes.clear();
        m_other->on(u"prodoct_scan_result"_s,
                    [this](const QJsonValue &result) { m_codes += result[u"barcode"].toString(); });
    }

    void cleanup()
    {
        m_other.reset();
        endSession();
        m_window.reset();
        platformServices().multimedia.reset();
    }

    void aBillStaysInSightAndKeepsItsScans_data()
    {
        QTest::addColumn<int>("width");
        QTest::newRow("wide") << 1280;
        QTest::newRow("narrow") << 400;
    }

    void aBillStaysInSightAndKeepsItsScans()
    {
        QFETCH(int, width);
        beginBill();
        m_window->resize(width, 900);
        askForCodes();
        QTRY_VERIFY(shows(wanted));
        QVERIFY(!panelNavProvider->holds(scanner));
        m_window->keepPicture();
        m_window->scan(eggs);
        QTRY_COMPARE(BillScanner::onTop()->draft()->billItems().value(0).quantity(), 2);
        QVERIFY(m_codes.isEmpty());

        endRequest();
        QTRY_VERIFY(!shows(wanted));
    }

    void theButtonLeadsToTheScannerAndBack()
    {
        m_multimedia->hasCamera = false;
        beginBill();
        askForCodes();
        QTRY_VERIFY(shows(wanted));
        QVERIFY(m_window->click(u"Scan"_s));
        QTRY_VERIFY(shows(u"Type the code"_s) && !shows(wanted));
        m_window->scan(eggs);
        QTRY_COMPARE(m_codes, QStringList{eggs});

        m_window->press(Qt::Key_Escape);
        QTRY_VERIFY(shows(wanted) && m_window->read().contains(u"ITEMS(1)"_s));
    }

    void aDeviceWithNothingOpenScansAtOnceIfItCan_data()
    {
        QTest::addColumn<bool>("hasCamera");
        QTest::newRow("camera") << true;
        QTest::newRow("no camera") << false;
    }

    void aDeviceWithNothingOpenScansAtOnceIfItCan()
    {
        QFETCH(bool, hasCamera);
        m_multimedia->hasCamera = hasCamera;
        askForCodes();
        QTRY_VERIFY(panelNavProvider->holds(scanner) || shows(wanted));
        QCOMPARE(panelNavProvider->holds(scanner), hasCamera);
        QCOMPARE(shows(wanted), !hasCamera);
    }

    void aScannerThatCantFilmTakesNoScansFromThisTill()
    {
        askForCodes();
        QTRY_VERIFY(panelNavProvider->holds(scanner) && m_multimedia->opened);
        Q_EMIT m_multimedia->opened->failed();
        QTRY_VERIFY(shows(wanted) && !panelNavProvider->holds(scanner));
        m_window->scan(eggs);
        QTRY_VERIFY(m_window->read().contains(u"ITEMS(1)"_s));
        QVERIFY(m_codes.isEmpty());
    }

    void aCodeReadAsTheScannerOpensReachesNoOtherBill()
    {
        m_multimedia->hasCamera = false;
        beginBill();
        askForCodes();
        QTRY_VERIFY(shows(wanted));
        QVERIFY(m_window->click(u"Scan"_s));
        m_window->scan(eggs);
        QTRY_VERIFY(shows(u"Type the code"_s));
        m_window->press(Qt::Key_Escape);
        QTRY_VERIFY(shows(wanted));
        QCOMPARE(m_codes, QStringList{eggs});
        QCOMPARE(BillScanner::onTop()->draft()->billItems().value(0).quantity(), 1);
    }

    void eachOfTwoTillsGetsItsCodes()
    {
        m_multimedia->hasCamera = false;
        beginBill();
        askForCodes();
        OtherDevice third;
        QStringList codes;
        third.on(u"prodoct_scan_result"_s,
                 [&codes](const QJsonValue &result) { codes += result[u"barcode"].toString(); });
        const QJsonObject order{{"user_id", PrefUtils::getUserId().toInt()}, {"business_id", 1}};
        await(third.ask(u"open_prodoct_scan"_s, order));
        QTRY_VERIFY(shows(wanted));
        QVERIFY(m_window->click(u"Scan"_s));
        QTRY_VERIFY(shows(u"Type the code"_s));
        m_window->scan(eggs);
        QTRY_COMPARE(codes, QStringList{eggs});
        QVERIFY(shows(wanted));

        QVERIFY(m_window->click(u"Scan"_s));
        QTRY_VERIFY(!shows(wanted));
        m_window->keepPicture();
        m_window->scan(eggs);
        QTRY_COMPARE(m_codes, QStringList{eggs});
        QCOMPARE(codes.size(), 1);
    }

    void aRequestThatTheServerNoLongerKnowsEnds()
    {
        m_multimedia->hasCamera = false;
        beginBill();
        scanRequests->receive({{"socket_id", "gone"}, {"request_id", "gone"}, {"user_id", 1}});
        QTRY_VERIFY(shows(wanted));
        QVERIFY(m_window->click(u"Scan"_s));
        QTRY_VERIFY(shows(u"Type the code"_s));
        m_window->scan(eggs);
        QTRY_VERIFY(shows(eggs + u"  •  The till no longer waits for codes"_s));
        m_window->press(Qt::Key_Escape);
        QTRY_VERIFY(m_window->read().contains(u"ITEMS(1)"_s));
        QVERIFY(!m_window->read().contains(wanted)); // the line itself may still be closing
    }

    void aRequestEndsWithTheTillThatMadeIt()
    {
        beginBill();
        askForCodes();
        QTRY_VERIFY(shows(wanted));
        m_other.reset();
        QTRY_VERIFY(!shows(wanted));
    }
};

QUORVAN_TEST(ScanRequestTest)
#include "tst_scan_request.moc"
