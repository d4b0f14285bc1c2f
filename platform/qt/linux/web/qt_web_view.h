#pragma once
#include "platform/web_view.h"
#include <QPointer>
#include <QQuickItem>
#include <QQuickWebEngineProfile>
#include <QWebEngineCertificateError>

class QtWebView : public WebView {
    Q_OBJECT
public:
    ~QtWebView() override;
    bool showIn(QQuickItem *place);
    void load(const QUrl &address) override;

    Q_INVOKABLE static bool mayLoad(const QUrl &address);
    Q_INVOKABLE static void judge(QWebEngineCertificateError error);

private:
    QQuickWebEngineProfile m_profile; // without a name it is off the record
    QPointer<QQuickItem> m_view;
};
