#include "testing/stand_in_server.h"
#include "core/deployment.h"
#include "core/smart_ssl_override.h"
#include <QJsonArray>
#include <QJsonDocument>
#include <QNetworkReply>
#include <QSignalSpy>
#include <csignal>

using namespace Qt::StringLiterals;

static QVariantMap presentServer()
{
    QVariantMap settings;
    for (const QString &name : {u"serverRoot"_s, u"extraCertificateAuthority"_s, u"pelloraSite"_s,
                                u"termsPage"_s, u"privacyPage"_s, u"makerPage"_s})
        settings[name] = Deployment::text(name);
    return settings;
}

static void connectTo(const QVariantMap &server)
{
    Deployment::use(server);
    SmartSSLOverride::install();
}

StandInServer::StandInServer(const QStringList &options) : m_before(presentServer())
{
    m_process.setWorkingDirectory(QStringLiteral(PROJECT_FOLDER));
    m_process.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    const QString ofTheRun = qEnvironmentVariable("QUORVAN_SERVER_OPTIONS");
    m_process.start(u"/usr/bin/python3"_s, QStringList{u"-m"_s, u"devserver"_s, u"--data"_s, m_folder.path(),
                                                       u"--memory"_s, u"--test"_s, u"--with-parent"_s} +
                                               options + ofTheRun.split(u' ', Qt::SkipEmptyParts));
    while (!m_process.canReadLine())
        if (!m_process.waitForReadyRead(-1)) qFatal("The stand-in server did not start.");
    const QJsonObject started = QJsonDocument::fromJson(m_process.readLine()).object();

    Deployment::use(started[u"pages"].toObject().toVariantMap());
    connectTo({{u"serverRoot"_s, started[u"root"]}, {u"extraCertificateAuthority"_s, started[u"ca"]}});
}

StandInServer::~StandInServer()
{
    m_process.closeWriteChannel();
    m_process.waitForFinished(-1);
    connectTo(m_before);
}

QJsonValue StandInServer::control(const QString &what, QJsonObject order)
{
    order[u"do"] = what;
    QNetworkRequest request(QUrl(Deployment::text(u"serverRoot"_s) + u"test/control"_s));
    request.setHeader(QNetworkRequest::ContentTypeHeader, u"application/json"_s);
    const std::unique_ptr<QNetworkAccessManager> client(SmartSSLOverride::createHttpClient(nullptr));
    const std::unique_ptr<QNetworkReply> reply(client->post(request, QJsonDocument(order).toJson()));
    if (!QSignalSpy(reply.get(), &QNetworkReply::finished).wait(60'000))
        qFatal("The stand-in server does not answer this order: %s", qPrintable(what));
    const QJsonObject answer = QJsonDocument::fromJson(reply->readAll()).object();
    if (answer[u"status"] != true)
        qFatal("The stand-in server failed at the order %s: %s", qPrintable(what),
               qPrintable(reply->errorString()));
    return answer[u"data"];
}

QList<QJsonObject> StandInServer::received(const QString &path)
{
    QList<QJsonObject> requests;
    for (const QJsonValue &request : control(u"requests"_s).toArray())
        if (request[u"path"] == path) requests += request.toObject();
    return requests;
}

QJsonObject StandInServer::lastReceived(const QString &path)
{
    const QList<QJsonObject> requests = received(path);
    return requests.isEmpty() ? QJsonObject() : requests.last();
}

void StandInServer::pause()
{
    ::kill(pid_t(m_process.processId()), SIGSTOP);
}

void StandInServer::resume()
{
    ::kill(pid_t(m_process.processId()), SIGCONT);
}
