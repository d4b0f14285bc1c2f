#pragma once
#include <QMutex>
#include <QThread>
#include <QVideoFrame>
#include <QVideoSink>

// Keeps what a player has shown last. It is taken on a thread of its own: Qt waits 300 ms for that, holds up
// every seek meanwhile, and then drops the frame. A paused video has no other one.
class NewestFrame : public QObject {
    Q_OBJECT
public:
    NewestFrame();
    ~NewestFrame() override; // the player goes before it

    QVideoSink *sink() { return &m_sink; }
    QVideoFrame get() const;

Q_SIGNALS:
    void changed();

private:
    void keep(const QVideoFrame &frame);

    QThread m_thread;
    QVideoSink m_sink;
    mutable QMutex m_guard;
    QVideoFrame m_frame;
};
