#include "scanner/scan_sound.h"
#include "core/assets.h"
#include "platform/platform_services.h"

static QString soundFile()
{
    return Assets::path(QStringLiteral("audio/scansound.mp3"));
}

void initBeep()
{
    if (const auto &multimedia = platformServices().multimedia) multimedia->prepare(soundFile());
}

void playScanSound()
{
    if (const auto &multimedia = platformServices().multimedia) multimedia->play(soundFile());
}
