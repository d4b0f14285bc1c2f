#include "server/dio_factory.h"

DioFactory &DioFactory::instance()
{
    static DioFactory factory;
    return factory;
}

DioFactory::DioFactory()
{
    for (QNetworkRequest *request : {&m_json, &m_multipart}) {
        request->setRawHeader("accept", "application/json");
        request->setRawHeader("access-control-allow-origin", "*");
    }
    m_json.setRawHeader("content-type", "application/json");
}

void DioFactory::initialiseHeaders(const QString &authorization)
{
    for (QNetworkRequest *request : {&m_json, &m_multipart}) {
        request->setRawHeader("authorization", authorization.toUtf8());
        request->setRawHeader("product", "2");
    }
}
