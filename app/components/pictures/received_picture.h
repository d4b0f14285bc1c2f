#pragma once
#include <QImage>

class QIODevice;
class QImageReader;

// Opens a picture that came over the network, and may be anybody's. False: it is none, or one that would open
// other files.
bool openReceived(QImageReader &reader, QIODevice *file);
QImage readReceived(const QByteArray &data); // null: the same
