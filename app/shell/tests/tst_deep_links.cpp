#include "core/provider.h"
#include "dialogs/dialogs.h"
#include "platform/platform_services.h"
#include "shell/main_screen/dynamic_link_handler.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class Links : public DeepLinks {
public:
    QUrl initialLink() const override { return first; }
    bool startedAgain(const QStringList &) override { return true; }

    QUrl first;
};

class DeepLinksTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    Links *m_links;

    // The phone numbers that the server was asked for.
    QStringList asked()
    {
        QStringList phones;
        for (const QJsonObject &request : m_server.received(u"user/check_user_exist"_s))
            phones += request[u"fields"][u"mobile_no"].toString();
        return phones;
    }

private Q_SLOTS:
    void init()
    {
        m_server.control(u"reset"_s);
        auto links = std::make_unique<Links>();
        m_links = links.get();
        appContainer.clear();
        platformServices().deepLinks = std::move(links);
        QVERIFY(signIn());
    }

    void chats_data()
    {
        QTest::addColumn<QUrl>("link");
        QTest::addColumn<QStringList>("phones");
        const QStringList phone{u"9123456780"_s};
        QTest::newRow("own scheme") << QUrl(u"quorvan://chat?phone=9123456780"_s) << phone;
        QTest::newRow("web address") << QUrl(u"https://quorvan.example/chat?phone=9123456780"_s) << phone;
        QTest::newRow("below chat") << QUrl(u"https://quorvan.example/chat/x?phone=9123456780"_s) << phone;
        QTest::newRow("another page")
            << QUrl(u"https://quorvan.example/help?phone=9123456780"_s) << QStringList();
        QTest::newRow("chat as the host of a web address")
            << QUrl(u"https://chat/?phone=9123456780"_s) << QStringList();
        QTest::newRow("another place") << QUrl(u"quorvan://pay?phone=9123456780"_s) << QStringList();
        for (const char *number : {"", "123456", "1234567890123456", "98765abcde", "9876543210%0A"})
            QTest::addRow("no number: '%s'", number)
                << QUrl(u"quorvan://chat?phone="_s + QLatin1String(number)) << QStringList();
    }

    void chats()
    {
        QFETCH(QUrl, link);
        QFETCH(QStringList, phones);
        m_links->first = link;
        DynamicLinkHandler::initialize();
        DynamicLinkHandler::initialize();
        QTRY_COMPARE(asked(), phones);
        Q_EMIT m_links->linkReceived(QUrl(u"quorvan://chat?phone=9000000001"_s)); // from a second start
        QTRY_COMPARE(asked(), phones + QStringList{u"9000000001"_s});
    }

    void manyLinksDisturbNobody()
    {
        m_server.control(u"delay"_s, {{"path", "user/check_user_exist"}, {"ms", 500}});
        DynamicLinkHandler::initialize();
        for (int number = 1; number <= 9; ++number)
            Q_EMIT m_links->linkReceived(QUrl(u"quorvan://chat?phone=900000000%1"_s.arg(number)));
        QVERIFY(!openDialogs->waiting());
        QTRY_COMPARE(asked(), (QStringList{u"9000000001"_s, u"9000000009"_s}));
    }

    void nobodyIsSignedIn()
    {
        DynamicLinkHandler::initialize();
        endSession();
        Q_EMIT m_links->linkReceived(QUrl(u"quorvan://chat?phone=9000000001"_s));
        QVERIFY(signIn());
        Q_EMIT m_links->linkReceived(QUrl(u"quorvan://chat?phone=9000000002"_s));
        QTRY_COMPARE(asked(), QStringList{u"9000000002"_s});
    }
};

QUORVAN_TEST(DeepLinksTest)
#include "tst_deep_links.moc"
