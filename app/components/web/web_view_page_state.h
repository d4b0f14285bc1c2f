#pragma once
#include "platform/web_view.h"
#include <QQmlEngine>
#include <QQuickItem>

// The web view of a page, and how far it has come.
class WebViewPageState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString url MEMBER m_url)
    Q_PROPERTY(Status status MEMBER m_status NOTIFY changed)
    Q_PROPERTY(double progress MEMBER m_progress NOTIFY changed)
public:
    enum Status { Loading, Loaded, Failed, WithoutView };
    Q_ENUM(Status)

    static QString ensureValidUrl(const QString &url);

    Q_INVOKABLE void showIn(QQuickItem *place); // again: from the beginning
    Q_INVOKABLE void openInBrowser() const;

Q_SIGNALS:
    void changed();

private:
    void setStatus(Status status);

    QString m_url;
    Status m_status = Loading;
    double m_progress = 0;
    std::unique_ptr<WebView> m_controller;
};
