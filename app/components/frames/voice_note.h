#pragma once
#include "core/provider.h"
#include <QObject>
#include <memory>

class VoiceNote;
inline constexpr Provider<VoiceNote> voiceNote;

// What makes a voice note heard.
class VoicePlayer {
public:
    virtual ~VoicePlayer() = default;
    virtual void playFromStart() = 0;
    virtual void pause() = 0;
};

// The voice note that is being heard. Every app bar shows it.
class VoiceNote : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(bool isPlaying READ isPlaying NOTIFY changed)
    Q_PROPERTY(int playbackPosition MEMBER m_position NOTIFY changed) // in ms
    Q_PROPERTY(int playbackDuration MEMBER m_duration NOTIFY changed)
public:
    QUORVAN_PROVIDED(VoiceNote, voiceNote)

    void setVoicePlayer(std::unique_ptr<VoicePlayer> player); // in place of the one before
    void setPlayback(int position, int duration);
    bool isPlaying() const { return m_isPlaying; }

    Q_INVOKABLE void playPause(bool play); // true: starts it, or stops it if it plays; false: stops it

Q_SIGNALS:
    void changed();

private:
    VoiceNote() = default;

    std::unique_ptr<VoicePlayer> m_voicePlayer;
    bool m_isPlaying = false;
    int m_position = 0;
    int m_duration = 0;
};
