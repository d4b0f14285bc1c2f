#pragma once

class QIODevice;

// What the markers of a JPEG tell, without drawing it. The file is left where it stood.
namespace JpegMarkers {
bool isCutOff(QIODevice *file);    // another file is not
bool isTooCostly(QIODevice *file); // drawing it, or finding its size, takes more than any photo does
} // namespace JpegMarkers
