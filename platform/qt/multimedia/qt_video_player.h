#pragma once
#include "platform/qt/multimedia/newest_frame.h"
#include "platform/video_player.h"
#include <QAudioOutput>
#include <QDeadlineTimer>
#include <QMediaPlayer>
#include <QTimer>

class QtVideoPlayer : public VideoPlayer {
    Q_OBJECT
public:
    explicit QtVideoPlayer(const QString &file);
    ~QtVideoPlayer() override;

    void play() override { m_player.play(); }
    void pause() override { m_player.pause(); }
    void seek(int position) override;
    void setMuted(bool muted) override { m_output.setMuted(muted); }

    bool isPlaying() const override { return m_player.playbackState() == QMediaPlayer::PlayingState; }
    bool isMuted() const override { return m_output.isMuted(); }
    int position() const override { return int(m_player.position()); }
    // Qt may know the length a second before it can seek, and drops what is asked for until then.
    int duration() const override { return m_player.isSeekable() ? int(m_player.duration()) : 0; }

private:
    void take();

    QAudioOutput m_output;
    NewestFrame m_frame;
    QMediaPlayer m_player;
    QTimer m_firstPicture;
    QTimer m_nextPicture;
    QDeadlineTimer m_rest; // leaves the computer time for the rest of the program
};
