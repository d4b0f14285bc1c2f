#pragma once
#include <QAudioInput>
#include <QMediaCaptureSession>
#include <QMediaRecorder>
#include <QTimer>

// Records what a session films, with the sound of the default microphone.
class QtRecorder : public QObject {
    Q_OBJECT
public:
    explicit QtRecorder(QMediaCaptureSession &session);
    ~QtRecorder() override;

    static QString suffix(); // empty: this system writes no video
    void start(const QString &file);
    void stop();
    // Deleted while it records, a recorder waits for its file in an event loop of its own.
    void deleteWhenStopped(QObject *owner);

Q_SIGNALS:
    void started();
    void ended(const QString &error); // once for each start

private:
    void follow(QMediaRecorder::RecorderState state);
    void end(const QString &error);

    QAudioInput m_microphone;
    QMediaRecorder m_recorder;
    QTimer m_patience; // runs while the recorder starts or stops
    int m_frames = 0;
    bool m_isRunning = false;
};
