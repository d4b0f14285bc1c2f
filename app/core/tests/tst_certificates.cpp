#include "core/deployment.h"
#include "core/smart_ssl_override.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QNetworkReply>
#include <QSignalSpy>

using namespace Qt::StringLiterals;

class CertificatesTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void connect_data()
    {
        QTest::addColumn<QString>("certificate");
        QTest::addColumn<QString>("host");
        QTest::addColumn<bool>("accepted");
        QTest::newRow("good") << "valid"
                              << "" << true;
        QTest::newRow("for another host") << "valid"
                                          << "shop.example" << false;
        QTest::newRow("expired") << "expired"
                                 << "" << false;
        QTest::newRow("from an unknown authority") << "foreign"
                                                   << "" << false;
        QTest::newRow("from nobody") << "self-signed"
                                     << "" << false;
    }

    void connect()
    {
        QFETCH(QString, certificate);
        QFETCH(QString, host);
        QFETCH(bool, accepted);
        const StandInServer server({u"--certificate"_s, certificate});
        if (!accepted) {
            QTest::ignoreMessage(QtDebugMsg,
                                 QRegularExpression(u"SSL Check \\| host=localhost:\\d+ \\| issued=20.*Z"
                                                    " \\| expires=20.*Z \\| subject=localhost"_s));
            QTest::ignoreMessage(QtDebugMsg,
                                 QRegularExpression(u"SSL BLOCKED \\| untrusted host=localhost"_s));
        }

        const std::unique_ptr<QNetworkAccessManager> client(SmartSSLOverride::createHttpClient(nullptr));
        QNetworkRequest request(QUrl(Deployment::text(u"serverRoot"_s)));
        request.setPeerVerifyName(host);
        const std::unique_ptr<QNetworkReply> reply(client->get(request));
        QVERIFY(QSignalSpy(reply.get(), &QNetworkReply::finished).wait());
        QCOMPARE(reply->error() != QNetworkReply::SslHandshakeFailedError, accepted);
        QCOMPARE(reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).isValid(), accepted);
    }
};

QUORVAN_TEST(CertificatesTest)
#include "tst_certificates.moc"
