#pragma once
#include "platform/platform_export.h"
#include <QObject>
#include <QStringList>
#include <QUrl>

// Links that open this program from a browser or another program.
class PLATFORM_EXPORT DeepLinks : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;
    virtual QUrl initialLink() const = 0;                        // the link of the last start, or none
    virtual bool startedAgain(const QStringList &arguments) = 0; // with these; true: they hold a link
Q_SIGNALS:
    void linkReceived(const QUrl &link);
};
