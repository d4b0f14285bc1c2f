#include "media/editor/trim_controller.h"
#include "platform/platform_services.h"

using namespace std::chrono_literals;

void TrimController::prepare(const QString &file)
{
    if (isReady() || m_waiting.isActive()) return;
    const auto open = [this, file] {
        if (const auto &multimedia = platformServices().multimedia) m_player = multimedia->openVideo(file);
    };
    m_waiting.callOnTimeout(&m_waiting, open, Qt::SingleShotConnection);
    m_waiting.setSingleShot(true);
    m_waiting.start(200ms);
}

void TrimController::pause()
{
    if (m_player && m_player->isPlaying()) m_player->pause();
}

void TrimController::release()
{
    pause();
    m_player.reset();
}
