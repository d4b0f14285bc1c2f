#include "components/frames/voice_note.h"

void VoiceNote::setVoicePlayer(std::unique_ptr<VoicePlayer> player)
{
    playPause(false);
    m_voicePlayer = std::move(player);
    setPlayback(0, 0);
}

void VoiceNote::setPlayback(int position, int duration)
{
    m_position = position;
    m_duration = duration;
    Q_EMIT changed();
}

void VoiceNote::playPause(bool play)
{
    if (!m_voicePlayer) return;
    m_isPlaying = play && !m_isPlaying;
    if (m_isPlaying)
        m_voicePlayer->playFromStart();
    else
        m_voicePlayer->pause();
    Q_EMIT changed();
}
