#pragma once
#include "platform/platform_export.h"
#include <QObject>

// The top-level window, whoever made it.
class PLATFORM_EXPORT WindowControl : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;
    virtual bool isPreventClose() const = 0;
    virtual void setPreventClose(bool prevent) = 0; // a close request is then only reported
    virtual void show() = 0;
    virtual void hide() = 0;
    virtual void focus() = 0;
    virtual void destroy() = 0; // ends the program
Q_SIGNALS:
    void closeRequested();
};
