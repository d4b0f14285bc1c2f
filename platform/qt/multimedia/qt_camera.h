#pragma once
#include "platform/camera.h"
#include "platform/qt/multimedia/qt_recorder.h"
#include <QCamera>
#include <QDeadlineTimer>
#include <QElapsedTimer>
#include <QMediaCaptureSession>
#include <QThreadPool>
#include <QTimer>
#include <QVideoSink>

class QtCamera : public Camera {
    Q_OBJECT
public:
    enum Size { Small, Full };
    QtCamera(const QCameraDevice &device, Size size);
    ~QtCamera() override;

    bool facesUser() const override { return m_camera.cameraDevice().position() != QCameraDevice::BackFace; }
    bool hasTorch() const override { return m_camera.isTorchModeSupported(QCamera::TorchOn); }
    void setTorch(bool on) override { m_camera.setTorchMode(on ? QCamera::TorchOn : QCamera::TorchOff); }

    double minZoom() const override { return m_camera.minimumZoomFactor(); }
    double maxZoom() const override { return m_camera.maximumZoomFactor(); }
    void setZoom(double zoom) override { m_camera.setZoomFactor(float(zoom)); }
    bool canFocus() const override
    {
        return m_camera.supportedFeatures() & QCamera::Feature::CustomFocusPoint;
    }
    void focusOn(QPointF point) override { m_camera.setCustomFocusPoint(point); }

    QImage photo() const override { return m_sink.videoFrame().toImage(); } // QImageCapture may never answer

    QString videoSuffix() const override { return m_recorder ? QtRecorder::suffix() : QString(); }
    void startRecording(const QString &file) override;
    void stopRecording() override;

private:
    void take();
    void show(const QImage &picture);

    // Outlives us by a moment if we go while it records.
    struct Parts : QObject {
        QCamera camera;
        QVideoSink sink;
        QMediaCaptureSession session;
        std::unique_ptr<QtRecorder> recorder; // only at full size
    };

    std::unique_ptr<Parts> m_parts = std::make_unique<Parts>();
    QCamera &m_camera = m_parts->camera;
    QVideoSink &m_sink = m_parts->sink;
    QtRecorder *m_recorder = nullptr;
    QTimer m_silence;
    QThreadPool m_converter;
    QElapsedTimer m_conversion;
    QDeadlineTimer m_rest; // leaves the computer time for the rest of the program
};
