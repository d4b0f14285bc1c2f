#include "core/storage/copy_file.h"
#include <QFile>
#include <QSaveFile>

bool copyFile(const QString &source, const QString &target)
{
    QFile file(source);
    QSaveFile copy(target);
    // Without a buffer, because commit() overlooks that the buffer's rest found no room.
    if (!file.open(QIODevice::ReadOnly) || !copy.open(QIODevice::WriteOnly | QIODevice::Unbuffered))
        return false;
    while (!file.atEnd()) {
        const QByteArray piece = file.read(1 << 20);
        if (piece.isEmpty() || copy.write(piece) != piece.size()) return false;
    }
    return copy.commit();
}
