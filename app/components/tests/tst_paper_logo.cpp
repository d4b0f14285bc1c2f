#include "components/pictures/paper_logo.h"
#include "testing/testing.h"
#include <QBuffer>
#include <QTcpServer>
#include <QTcpSocket>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

class PaperLogoTest : public QObject {
    Q_OBJECT

    QTcpServer m_server;
    QList<QTcpSocket *> m_waiting;

    QString address() const
    {
        return u"http://127.0.0.1:%1/%2-%3.png"_s.arg(m_server.serverPort())
            .arg(QTest::currentTestFunction(), QTest::currentDataTag());
    }

    void answer(const QByteArray &status, const QByteArray &body)
    {
        QTRY_COMPARE(m_waiting.size(), 1);
        QTcpSocket *client = m_waiting.takeFirst();
        client->write("HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " +
                      QByteArray::number(body.size()) + "\r\n\r\n" + body);
        client->disconnectFromHost();
    }

    static QByteArray widePicture()
    {
        QImage image(840, 210, QImage::Format_RGB32);
        image.fill(Qt::red);
        QBuffer file;
        file.open(QIODevice::WriteOnly);
        image.save(&file, "PNG");
        return file.data();
    }

private Q_SLOTS:
    void initTestCase()
    {
        QVERIFY(m_server.listen(QHostAddress::LocalHost));
        connect(&m_server, &QTcpServer::newConnection, this, [this] {
            QTcpSocket *client = m_server.nextPendingConnection();
            connect(client, &QTcpSocket::readyRead, this, [this, client] {
                if (client->readAll().contains("\r\n\r\n")) m_waiting += client;
            });
        });
    }

    void comesInItsOwnShape()
    {
        QVERIFY(paperLogo({}).isReady());
        QCoro::Task<QImage> first = paperLogo(address()), meanwhile = paperLogo(address());
        answer("200 OK", widePicture());
        QCOMPARE(QCoro::waitFor(first).size(), QSize(420, 105));
        QCOMPARE(QCoro::waitFor(meanwhile).pixelColor(0, 0), Qt::red);
    }

    void onlyTheFirstPaperWaits_data()
    {
        QTest::addColumn<QByteArray>("status");
        QTest::newRow("silent") << QByteArray();
        QTest::newRow("missing") << QByteArray("404 Not Found");
        QTest::newRow("page") << QByteArray("200 OK");
    }
    void onlyTheFirstPaperWaits()
    {
        QFETCH(QByteArray, status);
        QCoro::Task<QImage> first = paperLogo(address(), status.isEmpty() ? 20ms : 1h);
        if (!status.isEmpty()) answer(status, "<html>");
        QVERIFY(QCoro::waitFor(first).isNull());
        QVERIFY(paperLogo(address()).isReady());

        // It is not given up for good.
        answer("200 OK", widePicture());
        QTRY_VERIFY(!QCoro::waitFor(paperLogo(address())).isNull());
    }
};

QUORVAN_TEST(PaperLogoTest)
#include "tst_paper_logo.moc"
