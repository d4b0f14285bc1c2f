#include "core/deployment.h"
#include "core/storage/data_folder.h"
#include "core/storage/pref_utils.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/api_end_points.h"
#include "server/exchange.h"
#include "server/session.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QFile>
#include <QJsonDocument>
#include <QSignalSpy>
#include <QSslKey>
#include <QSslServer>

using namespace Qt::StringLiterals;

// Answers every request with the same bytes and hangs up, unless it is to wait for the client to do so;
// without bytes it keeps silent.
class BluntServer : public QSslServer {
public:
    explicit BluntServer(const QByteArray &answer, bool hangsUp = true)
    {
        const QString folder = Deployment::text(u"extraCertificateAuthority"_s).chopped(u"ca.pem"_s.size());
        QFile key(folder + u"valid.key"_s);
        QSslConfiguration configuration = QSslConfiguration::defaultConfiguration();
        configuration.setLocalCertificateChain(QSslCertificate::fromPath(folder + u"valid.pem"_s));
        if (key.open(QIODevice::ReadOnly)) configuration.setPrivateKey(QSslKey(&key, QSsl::Ec));
        setSslConfiguration(configuration);

        connect(this, &QTcpServer::pendingConnectionAvailable, this, [this, answer, hangsUp] {
            QTcpSocket *socket = nextPendingConnection();
            connect(socket, &QTcpSocket::disconnected, this, [this] { ++timesLeft; });
            connect(socket, &QTcpSocket::readyRead, this, [this, socket, answer, hangsUp] {
                received += socket->readAll();
                if (!received.contains("\r\n\r\n") || answer.isEmpty()) return;
                socket->write(QByteArray(answer).replace("PORT", QByteArray::number(serverPort())));
                if (hangsUp) socket->disconnectFromHost();
            });
        });
        listen(QHostAddress::LocalHost);
        m_root = Deployment::text(u"serverRoot"_s);
        Deployment::use({{u"serverRoot"_s, u"https://localhost:%1/"_s.arg(serverPort())}});
    }
    ~BluntServer() override { Deployment::use({{u"serverRoot"_s, m_root}}); }

    QByteArray received;
    int timesLeft = 0;

private:
    QString m_root;
};

// Has no room for one more connection, as if the network swallowed it.
class FullServer {
public:
    FullServer()
    {
        m_server.setListenBacklogSize(1);
        m_server.listen(QHostAddress::LocalHost);
        m_server.pauseAccepting();
        for (QTcpSocket &guest : m_guests)
            guest.connectToHost(QHostAddress::LocalHost, port());
        QTest::qWait(0);
    }
    quint16 port() const { return m_server.serverPort(); }

private:
    QTcpServer m_server;
    QTcpSocket m_guests[4];
};

static QJsonValue parsed(const QByteArray &json)
{
    return QJsonDocument::fromJson('[' + json + ']')[0];
}

static Reply askFor(HttpMethod method, const QString &path = u"some/call"_s, const QJsonObject &body = {})
{
    return await(Api::request(u"test"_s, method, path, body));
}

static Reply sendForm(const FormData &form = {{u"name"_s, u"Asha"_s}})
{
    return await(Api::formdatarequest(u"test"_s, HttpMethod::post, u"some/call"_s, form));
}

class RequestsTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { m_server = std::make_unique<StandInServer>(); }
    void cleanupTestCase() { m_server.reset(); }
    void init() { m_server->control(u"reset"_s); }

    void failures_data()
    {
        QTest::addColumn<int>("status");
        QTest::addColumn<QByteArray>("body"); // as JSON; null: none
        QTest::addColumn<QByteArray>("forRequest");
        QTest::addColumn<QByteArray>("forForm");
        QTest::addColumn<QString>("toast"); // by the form

        const QByteArray nothing = R"("")";
        const QByteArray no = R"({"status": false})";
        const QByteArray refusal = R"({"status": false, "message": "No", "error": "Gone"})";
        const QByteArray page = R"("<html>")";
        const QByteArray internal = R"({"status": false, "message": "Internal Server Error"})";
        const QByteArray unknownUser = R"({"message": "User not found or account In active"})";
        const QString unknown = u"Something went wrong! Please try again."_s;

        QTest::newRow("200") << 200 << refusal << refusal << refusal << "";
        QTest::newRow("200 page") << 200 << page << page << page << "";
        QTest::newRow("201 empty") << 201 << QByteArray() << nothing << nothing << "";
        for (const int status : {400, 403, 409, 422}) {
            QTest::addRow("%d", status) << status << refusal << refusal << refusal << "";
            QTest::addRow("%d page", status) << status << page << no << nothing << "";
        }
        QTest::newRow("401") << 401 << refusal << nothing << nothing << "";
        QTest::newRow("401 unknown user")
            << 401 << unknownUser << nothing << nothing << "User not found or account In active";
        QTest::newRow("301") << 301 << refusal << no << nothing << "Gone";
        for (const int status : {402, 404, 405}) {
            QTest::addRow("%d", status) << status << refusal << no << nothing << "No";
            QTest::addRow("%d page", status) << status << page << no << nothing << unknown;
        }
        QTest::newRow("429") << 429 << refusal << no << nothing << "";
        QTest::newRow("503") << 503 << refusal << no << nothing << "";
        QTest::newRow("500") << 500 << refusal << refusal << refusal << "";
        QTest::newRow("500 page") << 500 << page << page << nothing << "";
        QTest::newRow("500 empty") << 500 << QByteArray() << internal << nothing << "";
        QTest::newRow("502") << 502 << refusal << refusal << nothing << "";
        QTest::newRow("502 empty") << 502 << QByteArray() << internal << nothing << "";
    }

    void failures()
    {
        QFETCH(int, status);
        QFETCH(QByteArray, body);
        QFETCH(QByteArray, forRequest);
        QFETCH(QByteArray, forForm);
        QFETCH(QString, toast);
        QJsonObject order{{u"path"_s, u"some/call"_s}, {u"status"_s, status}, {u"times"_s, 3}};
        if (!body.isNull()) order[u"body"] = parsed(body);
        m_server->control(u"fail"_s, order);
        const QSignalSpy toasts(&appContainer.read(messages), &Messages::toast);

        QCOMPARE(askFor(HttpMethod::get).content(), parsed(forRequest));
        QCOMPARE(askFor(HttpMethod::put).content(), parsed(forRequest));
        QVERIFY(toasts.isEmpty());

        const Reply reply = sendForm();
        QCOMPARE(reply.content(), parsed(forForm));
        QCOMPARE(reply.outcome() == Reply::SignedOut, status == 401);
        QCOMPARE(toasts.value(0).value(0).toString(), toast);
        QVERIFY(toasts.size() <= 1);
    }

    void eachFailureIsToldOnce_data()
    {
        QTest::addColumn<bool>("asForm");
        QTest::addColumn<int>("status"); // 0: the connection is cut
        QTest::addColumn<QJsonValue>("body");
        QTest::addColumn<Reply::Outcome>("outcome");
        QTest::addColumn<QString>("words");

        const QJsonValue page = u"<html><h1>Welcome</h1></html>"_s;
        const QJsonValue said = QJsonObject{{u"message"_s, u"Not now"_s}}; // without a flag
        const QJsonValue blank = QJsonObject{{u"status"_s, false}, {u"message"_s, u" "_s}};
        const QString general = u"Something went wrong! Please try again."_s;
        const QString check =
            u"No clear answer from the server. This may have gone through: please check before you try again."_s;
        const auto row = [](int status, const char *name, const QJsonValue &body, Reply::Outcome outcome,
                            const QString &words) {
            for (const bool asForm : {false, true})
                QTest::addRow("%s %d %s", asForm ? "form" : "JSON", status, name)
                    << asForm << status << body << outcome << words;
        };
        row(0, "cut", {}, Reply::Uncertain, check);
        row(200, "page", page, Reply::Uncertain, check);
        row(200, "empty", {}, Reply::Uncertain, check);
        row(200, "blank refusal", blank, Reply::Answered, general);
        const QJsonValue unauthorized = QJsonObject{{u"message"_s, u"Unauthorized"_s}};
        for (const QJsonValue &body : {QJsonValue(), unauthorized})
            row(401, body.isNull() ? "empty" : "message", body, Reply::SignedOut,
                u"You have been logged out. Please log in again."_s);
        for (const int status : {404, 422, 429}) {
            row(status, "message", said, Reply::Answered, u"Not now"_s);
            row(status, "page", page, Reply::Answered, general);
        }
        row(503, "message", said, Reply::NoAnswer, u"Not now"_s);
        row(503, "page", page, Reply::NoAnswer, u"No response from server"_s);
        row(500, "message", said, Reply::Answered, u"Not now"_s);
        row(500, "page", page, Reply::Uncertain, check);
        for (const int status : {502, 504}) {
            row(status, "message", said, Reply::Uncertain, check);
            row(status, "page", page, Reply::Uncertain, check);
        }
    }

    void eachFailureIsToldOnce()
    {
        QFETCH(bool, asForm);
        QFETCH(int, status);
        QFETCH(QJsonValue, body);
        m_server->control(
            u"fail"_s,
            {{u"path"_s, u"some/call"_s}, {u"status"_s, status}, {u"body"_s, body}, {u"times"_s, 2}});
        const QSignalSpy toasts(&appContainer.read(messages), &Messages::toast);
        PrefUtils::setToken(u"secret"_s);
        const auto signOut = qScopeGuard([] { PrefUtils::setToken({}); });

        const Reply reply = asForm ? sendForm() : askFor(HttpMethod::post);
        QVERIFY(!reply.succeeded());
        utils::showWarning(reply.failure());
        QTEST(reply.outcome(), "outcome");
        QCOMPARE(toasts.size(), 1);
        QTEST(toasts[0][0].toString(), "words");

        const Reply read = askFor(HttpMethod::get);
        QVERIFY(read.outcome() != Reply::Uncertain);
        QVERIFY(!read.failure().isEmpty());
    }

    // The server does what it is asked, but the connection drops before it answers.
    void aChangeIsNeverSentTwice_data()
    {
        QTest::addColumn<HttpMethod>("method");
        QTest::newRow("get") << HttpMethod::get;
        QTest::newRow("post") << HttpMethod::post;
        QTest::newRow("put") << HttpMethod::put;
        QTest::newRow("patch") << HttpMethod::patch;
        QTest::newRow("delete") << HttpMethod::delete_;
    }

    void aChangeIsNeverSentTwice()
    {
        QFETCH(HttpMethod, method);
        askFor(method); // leaves a connection open, which the next request uses
        m_server->control(u"reset"_s);
        m_server->control(u"fail"_s, {{u"path"_s, u"some/call"_s}, {u"status"_s, 0}, {u"times"_s, 9}});

        const Reply reply = askFor(method);
        QCOMPARE(reply.outcome(), method == HttpMethod::get ? Reply::NoAnswer : Reply::Uncertain);
        QCOMPARE(reply.content(), parsed(R"({"status": false})"));
        QCOMPARE(m_server->requests(u"some/call"_s), 1);

        QCOMPARE(sendForm().outcome(), Reply::Uncertain);
        QCOMPARE(m_server->requests(u"some/call"_s), 2);
    }

    void redirections_data()
    {
        QTest::addColumn<HttpMethod>("method");
        QTest::addColumn<QByteArray>("target");
        QTest::addColumn<bool>("isFollowed");
        QTest::newRow("get") << HttpMethod::get << QByteArray("/moved") << true;
        QTest::newRow("get elsewhere")
            << HttpMethod::get << QByteArray("https://127.0.0.1:PORT/moved") << false;
        QTest::newRow("get in the clear")
            << HttpMethod::get << QByteArray("http://localhost:PORT/moved") << false;
        QTest::newRow("post") << HttpMethod::post << QByteArray("/moved") << false;
    }

    void redirections()
    {
        QFETCH(HttpMethod, method);
        QFETCH(QByteArray, target);
        QFETCH(bool, isFollowed);
        const BluntServer server("HTTP/1.1 301 Moved\r\nconnection: close\r\nlocation: " + target +
                                 "\r\ncontent-length: 0\r\n\r\n");
        QCOMPARE(askFor(method).content(), parsed(R"({"status": false})"));
        QCOMPARE(server.received.contains("GET /moved"), isFollowed);
    }

    void brokenAnswers_data()
    {
        QTest::addColumn<QByteArray>("answer");
        QTest::newRow("none") << QByteArray();
        QTest::newRow("half") << QByteArray(
            "HTTP/1.1 200 OK\r\ncontent-type: text/plain\r\ncontent-length: 9\r\n\r\nhalf");
        QTest::newRow("broken") << QByteArray(
            "HTTP/1.1 200 OK\r\ncontent-type: application/json\r\ncontent-length: 2\r\n\r\n{]");
        QTest::newRow("senseless") << QByteArray("Good morning\r\n\r\n");
    }

    void brokenAnswers()
    {
        QFETCH(QByteArray, answer);
        const auto usual = std::exchange(silenceLimit, std::chrono::milliseconds(300));
        const BluntServer server(answer);
        const Reply reply = askFor(HttpMethod::post);
        silenceLimit = usual;
        QCOMPARE(reply.outcome(), Reply::Uncertain);
        QCOMPARE(reply.content(), parsed(R"({"status": false})"));
        QCOMPARE(server.received.count("POST "), 1);
    }

    void aReplyWithoutEndIsABrokenOne()
    {
        const QJsonObject large{{u"status"_s, true}, {u"data"_s, QString(1 << 20, u'x')}};
        m_server->control(
            u"fail"_s,
            {{u"path"_s, u"some/call"_s}, {u"status"_s, 200}, {u"body"_s, large}, {u"times"_s, 3}});
        QVERIFY(askFor(HttpMethod::get).succeeded());
        const auto usual = std::exchange(replyLimit, 1 << 19);
        const Reply read = askFor(HttpMethod::get);
        const Reply change = askFor(HttpMethod::post);
        replyLimit = usual;
        QCOMPARE(read.outcome(), Reply::NoAnswer);
        QCOMPARE(change.outcome(), Reply::Uncertain);
        QCOMPARE(m_server->requests(u"some/call"_s), 3);
    }

    void aRestingConnectionIsClosedBeforeTheServerDoesSo_data()
    {
        QTest::addColumn<int>("ourLimit");
        QTest::addColumn<QByteArray>("header");
        QTest::newRow("the server says nothing") << 1 << QByteArray();
        QTest::newRow("it allows less than we would")
            << 45 << QByteArray("keep-alive: timeout=2, max=99\r\n");
        QTest::newRow("it allows more") << 1 << QByteArray("Keep-Alive: max=99, timeout=600\r\n");
    }

    void aRestingConnectionIsClosedBeforeTheServerDoesSo()
    {
        QFETCH(int, ourLimit);
        QFETCH(QByteArray, header);
        const auto usual = std::exchange(idleLimit, std::chrono::seconds(ourLimit));
        const BluntServer server("HTTP/1.1 200 OK\r\ncontent-type: application/json\r\n" + header +
                                     "content-length: 16\r\n\r\n{\"status\": true}",
                                 false);
        auto beside = Api::request(u"test"_s, HttpMethod::get, u"some/call"_s);
        QVERIFY(askFor(HttpMethod::get).succeeded() && await(std::move(beside)).succeeded());
        QCOMPARE(server.timesLeft, 0);
        QTRY_VERIFY(askFor(HttpMethod::get).succeeded() && server.timesLeft == 1); // the other is in use
        idleLimit = usual;
    }

    void noConnectionIsTrustedAfterASleep()
    {
        const auto usual = std::exchange(idleLimit, std::chrono::seconds(1));
        const BluntServer server("HTTP/1.1 200 OK\r\ncontent-type: application/json\r\n"
                                 "content-length: 16\r\n\r\n{\"status\": true}",
                                 false);
        QVERIFY(askFor(HttpMethod::get).succeeded());
        idleLimit = usual;
        QThread::msleep(1100); // no timer of ours runs meanwhile
        QVERIFY(askFor(HttpMethod::get).succeeded());
        QTRY_COMPARE(server.timesLeft, 1);
    }

    void anAnswerThatCameDuringASleepCounts()
    {
        const auto usual = std::exchange(silenceLimit, std::chrono::milliseconds(1000));
        m_server->control(u"delay"_s, {{u"path"_s, u"some/call"_s}, {u"ms"_s, 300}});
        auto sent = Api::request(u"test"_s, HttpMethod::post, u"some/call"_s);
        QTRY_COMPARE(m_server->requests(u"some/call"_s), 1);
        const QString sleep = u"kill -STOP %1; sleep 1.5; kill -CONT %1"_s;
        QCOMPARE(QProcess::execute(u"sh"_s, {u"-c"_s, sleep.arg(QCoreApplication::applicationPid())}), 0);
        const Reply reply = await(std::move(sent));
        silenceLimit = usual;
        QVERIFY(reply.outcome() != Reply::Uncertain);
    }

    void noServer_data()
    {
        QTest::addColumn<bool>("isSilent");
        QTest::newRow("refuses the connection") << false;
        QTest::newRow("does not even refuse") << true;
    }

    void noServer()
    {
        QFETCH(bool, isSilent);
        const FullServer full;
        const QVariant root = Deployment::text(u"serverRoot"_s);
        Deployment::use({{u"serverRoot"_s, u"https://127.0.0.1:%1/"_s.arg(isSilent ? full.port() : 1)}});
        const auto usual = std::exchange(connectLimit, std::chrono::milliseconds(300));
        const Reply reply = askFor(HttpMethod::post);
        const Reply formReply = sendForm();
        connectLimit = usual;
        Deployment::use({{u"serverRoot"_s, root}});

        QCOMPARE(reply.outcome(), Reply::NoAnswer);
        QCOMPARE(reply.content(), parsed(R"({"status": false})"));
        QCOMPARE(formReply.outcome(), Reply::NoAnswer);
        QVERIFY(formReply.isEmpty());
    }

    void arrivesAsItWasMeant()
    {
        const QString odd = u"₹ 5+5 & 100% / \"a\"=b?#"_s;
        PrefUtils::setToken(u"secret"_s);
        askFor(HttpMethod::get, ApiEndPoints::UPIList(odd),
               {{u"search"_s, odd}, {u"page"_s, 1}, {u"only_count"_s, true}});
        PrefUtils::setToken({});
        askFor(HttpMethod::post, ApiEndPoints::SettleBill(u"a/../b"_s),
               {{u"note"_s, odd}, {u"rate"_s, 12.5}});
        QFile photo(DataFolder::path() + u"/फोटो.png"_s);
        QVERIFY(photo.open(QIODevice::WriteOnly));
        photo.close();
        FormData form{{u"note"_s, odd}, {u"payments"_s, QJsonArray{QJsonObject{{u"bill_id"_s, 7}}}}};
        form.addFile(u"photo"_s, photo.fileName());
        sendForm(form);

        const QJsonArray requests = m_server->control(u"requests"_s).toArray();
        QCOMPARE(requests.size(), 3);
        const auto sent = [&](int request, const QString &part) { return requests[request][part]; };
        QCOMPARE(sent(0, u"path"_s), u"upi_ids"_s);
        QCOMPARE(sent(0, u"fields"_s), (QJsonObject{{u"business_id"_s, odd},
                                                    {u"search"_s, odd},
                                                    {u"page"_s, u"1"_s},
                                                    {u"only_count"_s, u"true"_s}}));
        QCOMPARE(sent(0, u"headers"_s)[u"authorization"], u"Bearer secret"_s);
        QCOMPARE(sent(0, u"headers"_s)[u"product"], u"2"_s);
        QCOMPARE(sent(1, u"path"_s), u"bills/settle/a/../b"_s);
        QCOMPARE(sent(1, u"fields"_s), (QJsonObject{{u"note"_s, odd}, {u"rate"_s, 12.5}}));
        QCOMPARE(sent(1, u"headers"_s)[u"authorization"].toString().trimmed(), u"Bearer"_s);
        QCOMPARE(sent(2, u"fields"_s),
                 (QJsonObject{{u"note"_s, odd}, {u"payments"_s, parsed(R"([{"bill_id": "7"}])")}}));
        QCOMPARE(sent(2, u"files"_s), (QJsonObject{{u"photo"_s, QJsonArray{u"फोटो.png"_s}}}));
    }

    void isSentWholeHoweverLong()
    {
        const QString goodsOfALongBill(1'000'000, u'x');
        sendForm({{u"products"_s, goodsOfALongBill}});
        QCOMPARE(m_server->control(u"requests"_s)[0][u"fields"][u"products"], goodsOfALongBill);
    }

    void aChangeDoesNotWaitForSlowAnswers()
    {
        const QString slow = u"setting/force_updates"_s;
        m_server->control(u"delay"_s, {{u"path"_s, slow}, {u"ms"_s, 60000}});
        std::vector<QCoro::Task<Reply>> questions;
        for (int i = 0; i < 8; ++i)
            questions.push_back(Api::formdatarequest(u"test"_s, HttpMethod::postToRead, slow,
                                                     {{u"platform"_s, u"windows"_s}}));
        QCOMPARE(askFor(HttpMethod::post).outcome(), Reply::Answered);
        QVERIFY(std::ranges::none_of(questions, &QCoro::Task<Reply>::isReady));

        m_server->control(u"delay"_s, {{u"path"_s, slow}, {u"ms"_s, 0}});
        for (QCoro::Task<Reply> &question : questions)
            QVERIFY(await(std::move(question)).succeeded("success"));
    }

    void repliesOfAnEndedSessionAreDropped()
    {
        auto request = Api::request(u"test"_s, HttpMethod::get, u"setting/login_screen_img"_s);
        endSession();
        const Reply reply = await(std::move(request));
        QCOMPARE(reply.outcome(), Reply::Dropped);
        QVERIFY(reply.isEmpty());
        QVERIFY(reply.failure().isEmpty());
    }

    void badCertificates_data()
    {
        QTest::addColumn<QString>("certificate");
        QTest::addColumn<QString>("told");
        const QString today = QLocale::c().toString(QDate::currentDate(), u"dd MMM yyyy"_s);
        QTest::newRow("expired") << u"expired"_s << u"thinks that today is "_s + today;
        for (const char *kind : {"foreign", "self-signed"})
            QTest::newRow(kind) << QString::fromLatin1(kind) << u"does not prove to be the server"_s;
    }

    void badCertificates()
    {
        QFETCH(QString, certificate);
        const StandInServer server({u"--certificate"_s, certificate});
        QFETCH(QString, told);
        const Reply answer = askFor(HttpMethod::post), form = sendForm();
        QCOMPARE(answer.outcome(), Reply::NoAnswer);
        QVERIFY(answer.failure().contains(told));
        QVERIFY(form.isEmpty() && form.failure().contains(told));
        QVERIFY(!answer.isUnreached() && !form.isUnreached()); // so that a sale gives this reason
    }

private:
    std::unique_ptr<StandInServer> m_server;
};

QUORVAN_TEST(RequestsTest)
#include "tst_requests.moc"
