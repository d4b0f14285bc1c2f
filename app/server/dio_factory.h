#pragma once
#include <QNetworkRequest>

// The two kinds of request that we send, with their headers.
class DioFactory {
public:
    static DioFactory &instance();

    void initialiseHeaders(const QString &authorization); // of the session, before each request

    const QNetworkRequest &json() const { return m_json; }
    const QNetworkRequest &multipart() const { return m_multipart; }

private:
    DioFactory();

    QNetworkRequest m_json;
    QNetworkRequest m_multipart;
};
