#pragma once
#include "platform/platform_export.h"
#include <QObject>
#include <QString>

// Messages that the desktop shows outside our window.
class PLATFORM_EXPORT Notifications : public QObject {
    Q_OBJECT
public:
    struct Identity {
        QString applicationName;
        QString applicationId;
        QString iconFile;
        QString activatorGuid; // the target of clicks in the Windows notification system
    };
    using QObject::QObject;
    virtual bool initialise(const Identity &identity) = 0;
    virtual void show(const QString &title, const QString &text, const QString &payload) = 0;
Q_SIGNALS:
    void clicked(const QString &payload);
};
