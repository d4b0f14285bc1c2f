#pragma once
#include "platform/platform_export.h"
#include <QImage>
#include <QObject>

// Plays one video, with its sound, for as long as this object lives. Times are in milliseconds.
class PLATFORM_EXPORT VideoPlayer : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;
    virtual void play() = 0; // after its end, from the beginning
    virtual void pause() = 0;
    virtual void seek(int position) = 0;
    virtual void setMuted(bool muted) = 0;

    virtual bool isPlaying() const = 0;
    virtual bool isMuted() const = 0;
    virtual int position() const = 0;
    virtual int duration() const = 0;
Q_SIGNALS:
    void pictured(const QImage &picture);
    void changed();
    void failed(const QString &reason);
};
