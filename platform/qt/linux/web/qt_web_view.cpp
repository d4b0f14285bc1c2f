/*
 * Creates a web view from QML inside a given item, loads only web addresses into it and decides on
 * certificates that the engine objects to. showIn() must have succeeded before load(), which uses
 * the view unchecked.
 */
#include "platform/qt/linux/web/qt_web_view.h"
#include <QQmlComponent>
#include <QQmlEngine>
#include <QSslError>

using namespace Qt::StringLiterals;

QtWebView::~QtWebView()
{
    delete m_view; // before its profile
}

bool QtWebView::showIn(QQuickItem *place)
{
    // The place must already belong to a QML engine, which the new view shares.
    QQmlComponent component(qmlEngine(place), QUrl(u"qrc:/web/View.qml"_s));
    m_view = qobject_cast<QQuickItem *>(
        component.createWithInitialProperties({{u"owner"_s, QVariant::fromValue(this)},
                                               {u"profile"_s, QVariant::fromValue(&m_profile)},
                                               {u"parent"_s, QVariant::fromValue(place)}}));
    if (!m_view) qWarning("going on without a web view: %s", qPrintable(component.errorString()));
    return m_view;
}

void QtWebView::load(const QUrl &address)
{
    if (mayLoad(address))
        m_view->setProperty("url", address);
    else
        Q_EMIT failed();
}

bool QtWebView::mayLoad(const QUrl &address)
{
    return address.isValid() && (address.scheme() == "http"_L1 || address.scheme() == "https"_L1);
}

// The engine doesn't know the authority that a deployment adds. Qt does.
void QtWebView::judge(QWebEngineCertificateError error)
{
    // An empty list means no errors, with the host's name checked as well as the chain.
    if (QSslCertificate::verify(error.certificateChain(), error.url().host()).isEmpty())
        error.acceptCertificate();
    else
        error.rejectCertificate();
}
