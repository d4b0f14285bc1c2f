#include "media/editor/trim_controller.h"
#include "media/open_film.h"
#include <QTimer>

using namespace std::chrono_literals;

void TrimController::prepare(const QString &file)
{
    if (isReady() || m_opening) return;
    m_opening = std::make_unique<QObject>();
    QTimer::singleShot(200ms, m_opening.get(), [this, file] {
        openFilm(file, m_opening.get(), [this](std::unique_ptr<VideoPlayer> player) {
            m_player = std::move(player);
            m_opening.reset();
        });
    });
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
