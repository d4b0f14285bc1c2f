#include "server/live/chat_user_list_provider.h"
#include "signin/qr_image_stable.h"
#include "signin/tests/login_window.h"

class QrScreenTest : public LoginWindow {
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        open();
        rootNavigator->push(u"QrScreen"_s);
        QTRY_VERIFY(m_window->find(u"60 sec left"_s));
    }
    void cleanup() { close(); }

    void theCodeCanBeRead()
    {
        const auto *code = codeIn(m_window->contentItem());
        QVERIFY(code && code->valid());
        const auto dark = [&] { // about half of any code
            const QImage seen =
                m_window->grabWindow().copy(code->mapRectToScene(code->boundingRect()).toRect());
            int count = 0;
            for (int y = 0; y < seen.height(); ++y)
                for (int x = 0; x < seen.width(); ++x)
                    count += seen.pixelColor(x, y).lightness() < 128;
            return 100 * count / (seen.width() * seen.height());
        };
        QTRY_VERIFY(dark() > 20 && dark() < 80);
    }

    void aCodeExpiresAndIsReplaced()
    {
        const QString first = code();
        Clock::stopAt(Clock::now() + 60'000);
        QTRY_VERIFY(m_window->find(u"Expired"_s));
        QVERIFY(m_window->find(u"QR Expired — Refresh to Continue"_s));
        QVERIFY(m_window->click(u"Refresh QR"_s));
        QTRY_VERIFY(m_window->find(u"60 sec left"_s));
        QVERIFY(!m_window->find(u"Refresh QR"_s));
        QVERIFY(code() != first);
    }

    void aNewCodeFollowsALostConnection()
    {
        const QString first = code();
        m_server.control(u"drop"_s);
        QTRY_COMPARE(code(), QString()); // nobody could sign in with it any more
        QVERIFY(!m_window->find(u"60 sec left"_s));
        QTRY_VERIFY_WITH_TIMEOUT(m_window->find(u"60 sec left"_s), 20'000);
        QVERIFY(code() != first);
    }

    void theMainScreenOpensOnceThePhoneHasReadTheCode()
    {
        logIn();
        QTRY_COMPARE(rootNavigator->current()->name(), u"BottomBar"_s);
    }

    void leavingSignsNobodyIn()
    {
        m_window->press(Qt::Key_Escape);
        QCOMPARE(rootNavigator->current()->name(), u"LoginScreen"_s);
        logIn();
        QVERIFY(!Session::isOpen());
    }

    void pictures_data()
    {
        QTest::addColumn<QString>("code");
        QTest::addColumn<bool>("valid");
        const QString dot =
            u"iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAAAAAA6fptVAAAACklEQVR4nGNgAAAAAgABSK+kcQAAAABJRU5ErkJggg=="_s;
        QTest::newRow("bare") << dot << true;
        QTest::newRow("data address") << u"data:image/png;base64,"_s + dot << true;
        QTest::newRow("no picture") << u"c29tZXRoaW5nIGVsc2U="_s << false;
        QTest::newRow("no Base64") << u"###"_s << false;
    }

    void pictures()
    {
        QFETCH(QString, code);
        QrImageStable picture;
        picture.setCode(code);
        QTEST(picture.valid(), "valid");
    }

private:
    static const QrImageStable *codeIn(const QQuickItem *item)
    {
        const auto *code = qobject_cast<const QrImageStable *>(item);
        for (const QQuickItem *child : item->childItems())
            if (!code) code = codeIn(child);
        return code;
    }

    static QString code() { return liveChannel->qrSignIn()->qrImage(); }

    void logIn()
    {
        const QJsonObject user{{u"id"_s, 7}, {u"mobile_no"_s, u"9876543210"_s}};
        const QJsonObject login{
            {u"user"_s, QJsonArray{user}}, {u"session_token"_s, u"t"_s}, {u"device_id"_s, u"9"_s}};
        m_server.control(u"emit"_s, {{u"event"_s, u"login_success"_s}, {u"payload"_s, login}});
    }
};

QUORVAN_TEST(QrScreenTest)
#include "tst_qr_screen.moc"
