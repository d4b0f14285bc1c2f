#pragma once
#include <QString>

// With FFmpeg, Qt opens the cover of a video unasked, and a drawing opens other files.
bool hasDrawingAsCover(const QString &video);
