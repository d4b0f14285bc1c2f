#pragma once

class QIODevice;

// What the markers of a JPEG tell, without drawing it. The file is left where it stood.
namespace JpegMarkers {
bool isCutOff(QIODevice *file);    // another file is not
bool isTooCostly(QIODevice *file); // drawing it takes more memory or time than any photo does
bool areTooMany(QIODevice *file);  // even its size would take seconds
} // namespace JpegMarkers
