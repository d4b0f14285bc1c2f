#include "platform/multimedia.h"
#include "platform/qt/multimedia/gstreamer_aid.h"
#include "platform/qt/multimedia/qt_camera.h"
#include "platform/qt/multimedia/qt_video_player.h"
#include <QAudioOutput>
#include <QMediaDevices>
#include <QMediaPlayer>

class QtMultimedia : public Multimedia {
public:
    QtMultimedia() { m_player.setAudioOutput(&m_output); }

    bool hasCamera() override { return !QMediaDevices::defaultVideoInput().isNull(); }

    std::unique_ptr<Camera> openCamera() override
    {
        const QCameraDevice device = QMediaDevices::defaultVideoInput();
        return device.isNull() ? nullptr : std::make_unique<QtCamera>(device, QtCamera::Small);
    }

    QStringList availableCameras() override
    {
        QStringList ids;
        for (const QCameraDevice &device : QMediaDevices::videoInputs())
            ids.insert(device.isDefault() ? 0 : ids.size(), QString::fromUtf8(device.id()));
        return ids;
    }

    std::unique_ptr<Camera> openAtFullSize(const QString &camera) override
    {
        gstreamerAid::install();
        for (const QCameraDevice &device : QMediaDevices::videoInputs())
            if (device.id() == camera.toUtf8()) return std::make_unique<QtCamera>(device, QtCamera::Full);
        return nullptr;
    }

    void prepare(const QString &soundFile) override
    {
        const QUrl source = QUrl::fromLocalFile(soundFile);
        if (m_player.source() != source) m_player.setSource(source);
    }

    void play(const QString &soundFile) override
    {
        prepare(soundFile);
        m_player.setPosition(0);
        m_player.play();
    }

    std::unique_ptr<VideoPlayer> openVideo(const QString &file) override
    {
        gstreamerAid::install();
        return std::make_unique<QtVideoPlayer>(file);
    }

private:
    QAudioOutput m_output;
    QMediaPlayer m_player;
};

extern "C" Q_DECL_EXPORT Multimedia *makeMultimedia()
{
    return new QtMultimedia;
}
