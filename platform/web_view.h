#pragma once
#include "platform/platform_export.h"
#include <QObject>
#include <QUrl>
#include <memory>

class QQuickItem;

// Shows web pages for as long as this object lives: only "http" and "https", and nothing is kept on disk.
class PLATFORM_EXPORT WebView : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;
    virtual void load(const QUrl &address) = 0;
Q_SIGNALS:
    void progressed(double progress); // from 0 to 1
    void loaded();
    void failed();
};

class WebViews {
public:
    virtual ~WebViews() = default;
    // It fills `place`. Null: there is none here.
    virtual std::unique_ptr<WebView> open(QQuickItem *place) = 0;
};
