#pragma once
#include "core/countdown.h"
#include "media/media_item.h"
#include "platform/camera.h"
#include <QCoroTask>
#include <QPointer>

// A click takes a photo, a long press records a video. One capture at a time, and none after one that
// succeeded.
class Shutter : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The camera screen has one.")
    Q_PROPERTY(bool ready READ isReady NOTIFY changed)
    Q_PROPERTY(bool busy READ isBusy NOTIFY changed)
    Q_PROPERTY(bool canRecord MEMBER m_canRecord NOTIFY changed)
    Q_PROPERTY(bool isRecording READ isRecording NOTIFY changed)
    Q_PROPERTY(bool isFinishing READ isFinishing NOTIFY changed)
    Q_PROPERTY(QString recordTime READ recordTime NOTIFY ticked)
    Q_PROPERTY(double recordProgress READ recordProgress NOTIFY ticked)
public:
    static constexpr int maxRecordSeconds = 300;

    explicit Shutter(QObject *parent);
    ~Shutter() override;

    void setCamera(Camera *camera); // one that films, or none

    bool isReady() const { return m_camera && !isBusy(); }
    bool isBusy() const { return m_phase != Idle; }
    bool isRecording() const { return m_phase == Recording; }
    bool isFinishing() const { return m_phase == Finishing; }
    QString recordTime() const;
    double recordProgress() const { return double(recordSeconds()) / maxRecordSeconds; }

    Q_INVOKABLE void press();
    Q_INVOKABLE void release(); // ends a recording, also one that has yet to start
    Q_INVOKABLE void click();   // nothing, if it ends a long press

Q_SIGNALS:
    void changed();
    void ticked();
    void photographed();
    void captured(const MediaItem &item);
    void failed(const QString &message);

private:
    enum Phase { Idle, Photographing, Starting, Recording, Finishing, Done };

    int recordSeconds() const { return isRecording() ? maxRecordSeconds - m_timeLeft.secondsLeft() : 0; }
    QCoro::Task<void> takePicture();
    void startVideoRecording();
    void followRecording();
    void stopVideoRecording();
    void takeVideo(const QString &error);
    void enter(Phase phase);
    void handOver(const MediaItem &item);
    void giveUp(const QString &message);

    QPointer<Camera> m_camera;
    Phase m_phase = Idle;
    bool m_canRecord = false;
    bool m_isHeld = false;
    bool m_wasLongPress = false;
    QTimer m_longPress;
    Countdown m_timeLeft;
    QString m_video; // ours until it is handed over
};
