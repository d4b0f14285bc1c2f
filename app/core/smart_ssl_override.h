#pragma once
#include <QNetworkAccessManager>
#include <QQmlNetworkAccessManagerFactory>
#include <QSslError>

// Every encrypted connection of the program is checked against the authorities that the system trusts and the
// one of the deployment. A bad certificate is refused, whoever shows it.
class SmartSSLOverride : public QQmlNetworkAccessManagerFactory {
public:
    // Makes the deployment's authority trusted by every connection. Before the first one.
    static void install();

    // The only way to make a client for HTTP. Also from threads that load pictures.
    static QNetworkAccessManager *createHttpClient(QObject *parent);
    QNetworkAccessManager *create(QObject *parent) override { return createHttpClient(parent); }

    // What every other connection does with its certificate's errors: it logs them and goes no further.
    static void handleBadCertificate(const QList<QSslError> &errors, const QUrl &address);

    // Why there is no connection, for the user: mostly it is the computer's clock that is wrong.
    static QString reasonOf(const QList<QSslError> &errors);
};
