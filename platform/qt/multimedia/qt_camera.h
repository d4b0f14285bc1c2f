#pragma once
#include "platform/camera.h"
#include <QCamera>
#include <QDeadlineTimer>
#include <QMediaCaptureSession>
#include <QTimer>
#include <QVideoSink>

class QtCamera : public Camera {
    Q_OBJECT
public:
    explicit QtCamera(const QCameraDevice &device);

    bool facesUser() const override { return m_camera.cameraDevice().position() != QCameraDevice::BackFace; }
    bool hasTorch() const override { return m_camera.isTorchModeSupported(QCamera::TorchOn); }
    void setTorch(bool on) override { m_camera.setTorchMode(on ? QCamera::TorchOn : QCamera::TorchOff); }

private:
    void take();

    QCamera m_camera;
    QVideoSink m_sink;
    QMediaCaptureSession m_session;
    QTimer m_silence;
    QDeadlineTimer m_rest; // leaves the computer time for the rest of the program
};
