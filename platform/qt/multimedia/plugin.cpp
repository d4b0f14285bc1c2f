#include "platform/multimedia.h"
#include "platform/qt/multimedia/gstreamer_aid.h"
#include "platform/qt/multimedia/qt_camera.h"
#include "platform/qt/multimedia/qt_video_player.h"
#include "platform/qt/multimedia/short_sound.h"
#include <QLoggingCategory>
#include <QMediaDevices>

// With FFmpeg, Qt tells the terminal what this computer has for media. It tries each graphics driver for
// that, and for nothing: a video's pictures are drawn from memory.
static void quietenFfmpeg()
{
    QLoggingCategory::setFilterRules(QStringLiteral("qt.multimedia.*.info=false"));
    qputenv("QT_FFMPEG_DECODING_HW_DEVICE_TYPES", ",");
    qputenv("QT_FFMPEG_ENCODING_HW_DEVICE_TYPES", ",");
}

class QtMultimedia : public Multimedia {
public:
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
        if (!m_sound || m_sound->file() != soundFile) m_sound = std::make_unique<ShortSound>(soundFile);
    }

    void play(const QString &soundFile) override
    {
        prepare(soundFile);
        m_sound->play();
    }

    std::unique_ptr<VideoPlayer> openVideo(const QString &file) override
    {
        gstreamerAid::install();
        return std::make_unique<QtVideoPlayer>(file);
    }

private:
    std::unique_ptr<ShortSound> m_sound;
};

extern "C" Q_DECL_EXPORT Multimedia *makeMultimedia()
{
    quietenFfmpeg();
    return new QtMultimedia;
}
