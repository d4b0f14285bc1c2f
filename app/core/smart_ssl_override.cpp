/*
 * Adds the deployment's certificate authority to Qt's default TLS configuration and makes the
 * network clients. Clients made here log certificate errors through handleBadCertificate(), while
 * reasonOf() turns such errors into a text for the user. install() has to run first, as
 * connections take up the default configuration when they are set up.
 */
#include "core/smart_ssl_override.h"
#include "core/deployment.h"
#include "core/translation_service.h"
#include <QLoggingCategory>
#include <QNetworkReply>
#include <QSslConfiguration>

Q_LOGGING_CATEGORY(certificates, "quorvan.certificates")

void SmartSSLOverride::install()
{
    const QString file = Deployment::text(QStringLiteral("extraCertificateAuthority"));
    if (file.isEmpty()) return;
    const QList<QSslCertificate> authority = QSslCertificate::fromPath(file);
    if (authority.isEmpty()) qCWarning(certificates) << "no certificate in" << file;

    QSslConfiguration configuration = QSslConfiguration::defaultConfiguration();
    // setCaCertificates() replaces the whole list, so the system's authorities are put in again
    // beside ours.
    configuration.setCaCertificates(QSslConfiguration::systemCaCertificates() + authority);
    QSslConfiguration::setDefaultConfiguration(configuration);
}

QNetworkAccessManager *SmartSSLOverride::createHttpClient(QObject *parent)
{
    auto *client = new QNetworkAccessManager(parent);
    QObject::connect(client, &QNetworkAccessManager::sslErrors, client,
                     [](const QNetworkReply *reply, const QList<QSslError> &errors) {
                         // Only logs. As nothing calls ignoreSslErrors() on the reply, Qt then
                         // ends the request with an error.
                         handleBadCertificate(errors, reply->url());
                     });
    return client;
}

void SmartSSLOverride::handleBadCertificate(const QList<QSslError> &errors, const QUrl &address)
{
    // value(0) yields an empty error for an empty list, where at(0) would fail.
    const QSslCertificate shown = errors.value(0).certificate();
    const auto text = [](const QDateTime &time) { return time.toUTC().toString(Qt::ISODate); };
    qCDebug(certificates).noquote().nospace()
        << "🔐 SSL Check | host=" << address.host() << ":" << address.port(443)
        << " | issued=" << text(shown.effectiveDate()) << " | expires=" << text(shown.expiryDate())
        << " | subject=" << shown.subjectDisplayName();
    qCDebug(certificates).noquote().nospace() << "❌ SSL BLOCKED | untrusted host=" << address.host();
}

static bool isOfTime(const QSslError &error)
{
    return error.error() == QSslError::CertificateExpired ||
           error.error() == QSslError::CertificateNotYetValid;
}

QString SmartSSLOverride::reasonOf(const QList<QSslError> &errors)
{
    // A single error that isn't about time is enough for the general text.
    if (!std::ranges::all_of(errors, isOfTime)) return qsTr("certificaterefused");
    const QString today = QLocale::c().toString(QDate::currentDate(), QStringLiteral("dd MMM yyyy"));
    return qsTr("certificateoutoftime", {{"date", today}});
}
