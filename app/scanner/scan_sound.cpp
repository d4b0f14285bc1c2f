#include "scanner/scan_sound.h"
#include "core/assets.h"
#include "platform/platform_services.h"

void playScanSound()
{
    if (const auto &multimedia = platformServices().multimedia)
        multimedia->play(Assets::path(QStringLiteral("audio/scansound.mp3")));
}
