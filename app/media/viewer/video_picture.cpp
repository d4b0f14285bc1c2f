#include "media/viewer/video_picture.h"
#include "platform/platform_services.h"

void VideoPicture::setFile(const QString &file)
{
    if (file == m_file) return;
    m_file = file;
    m_player.reset();
    setPicture({});
    if (!file.isEmpty()) initVideo();
    Q_EMIT changed();
}

void VideoPicture::initVideo()
{
    if (const auto &multimedia = platformServices().multimedia) m_player = multimedia->openVideo(m_file);
    if (!m_player) return;
    connect(m_player.get(), &VideoPlayer::changed, this, &VideoPicture::changed);
    connect(m_player.get(), &VideoPlayer::pictured, this, &VideoPicture::take);
    connect(m_player.get(), &VideoPlayer::failed, this, &VideoPicture::giveUp);
    m_player->play();
}

void VideoPicture::take(const QImage &picture)
{
    const bool isFirst = !initialized();
    setPicture(picture);
    if (isFirst) Q_EMIT changed();
}

void VideoPicture::giveUp(const QString &reason)
{
    qInfo("Video init error: %s", qPrintable(reason));
    m_player->disconnect(this);
    m_player.release()->deleteLater(); // it is still speaking
    setPicture({});
    Q_EMIT changed();
}

void VideoPicture::setPlaying(bool playing)
{
    if (m_player && playing != m_player->isPlaying()) playing ? m_player->play() : m_player->pause();
}

void VideoPicture::setMuted(bool muted)
{
    if (m_player) m_player->setMuted(muted);
}

void VideoPicture::seek(int position)
{
    if (m_player) m_player->seek(position);
}

QString VideoPicture::durationText(int milliseconds)
{
    const int seconds = std::max(milliseconds, 0) / 1000;
    return QString::asprintf("%02d:%02d", seconds / 60 % 60, seconds % 60);
}
