#include "platform/multimedia.h"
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
        return device.isNull() ? nullptr : std::make_unique<QtCamera>(device);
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
