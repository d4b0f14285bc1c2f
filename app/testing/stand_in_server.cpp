#include "testing/stand_in_server.h"
#include "core/deployment.h"
#include "core/smart_ssl_override.h"
#include <QJsonDocument>
#include <QJsonObject>

using namespace Qt::StringLiterals;

StandInServer::StandInServer(const QStringList &options)
{
    m_process.setWorkingDirectory(QStringLiteral(PROJECT_FOLDER));
    m_process.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    m_process.start(u"/usr/bin/python3"_s, QStringList{u"-m"_s, u"devserver"_s, u"--data"_s, m_folder.path(), u"--memory"_s,
                                              u"--test"_s, u"--with-parent"_s} + options);
    while (!m_process.canReadLine())
        if (!m_process.waitForReadyRead()) qFatal("The stand-in server did not start.");
    const QJsonObject started = QJsonDocument::fromJson(m_process.readLine()).object();

    Deployment::use({{u"serverRoot"_s, started[u"root"]}, {u"extraCertificateAuthority"_s, started[u"ca"]}});
    SmartSSLOverride::install();
}

StandInServer::~StandInServer()
{
    m_process.closeWriteChannel();
    m_process.waitForFinished();
}
