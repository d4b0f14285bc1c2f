#pragma once
#include "platform/video_player.h"
#include <memory>

// Holds a video open for trimming. No range is chosen anywhere: videos are stored whole.
class TrimController {
public:
    void prepare(const QString &file); // shortly; nothing happens while one is there or on its way
    bool isReady() const { return m_player != nullptr; }
    void pause();
    void release(); // one that is still on its way comes all the same

private:
    std::unique_ptr<VideoPlayer> m_player;
    std::unique_ptr<QObject> m_opening; // while one is on its way
};
