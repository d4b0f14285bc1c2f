#pragma once
#include "platform/platform_export.h"
#include <QImage>
#include <QObject>

// A camera that films for as long as this object lives.
class PLATFORM_EXPORT Camera : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;
    virtual bool facesUser() const = 0; // as on a laptop: people expect to see themselves as in a mirror
    virtual bool hasTorch() const = 0;
    virtual void setTorch(bool on) = 0;
Q_SIGNALS:
    void filmed(const QImage &picture);
    void failed(); // it was unplugged, or another program has it
};
