#pragma once
#include "platform/platform_export.h"
#include <QImage>
#include <QObject>

// A camera that films for as long as this object lives. What a device hasn't got is left as it stands here.
class PLATFORM_EXPORT Camera : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;
    virtual bool facesUser() const = 0; // as on a laptop: people expect to see themselves as in a mirror
    virtual bool hasTorch() const = 0;
    virtual void setTorch(bool on) = 0;

    virtual double minZoom() const { return 1; }
    virtual double maxZoom() const { return 1; }
    virtual void setZoom(double) {}
    virtual bool canFocus() const { return false; }
    virtual void focusOn(QPointF) {} // in shares of the picture's size

    virtual QImage photo() const { return {}; } // what it sees now, at full size; null: it failed

    // Each start is answered by one recordingEnded(), which may come at once.
    virtual QString videoSuffix() const { return {}; } // of the files that it writes; empty: it can't record
    virtual void startRecording(const QString & /*file*/) {}
    virtual void stopRecording() {}
Q_SIGNALS:
    void filmed(const QImage &picture); // large enough to aim by
    void failed();                      // it was unplugged, or another program has it
    void recordingStarted();
    void recordingEnded(const QString &error); // without an error, no more is written to the file
};
