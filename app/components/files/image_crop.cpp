#include "components/files/image_crop.h"
#include <QImageReader>
#include <QPainter>
#include <QTemporaryDir>
#include <QUuid>

static QImage onWhite(const QImage &image)
{
    QImage opaque(image.size(), QImage::Format_RGB32);
    opaque.fill(Qt::white);
    QPainter(&opaque).drawImage(0, 0, image);
    return opaque;
}

QString ImageCrop::save(const QUrl &image, const QRectF &part, int quality)
{
    QImageReader reader(image.toLocalFile());
    reader.setAutoTransform(true);
    const QImage whole = reader.read();
    const QRectF place(part.x() * whole.width(), part.y() * whole.height(), part.width() * whole.width(),
                       part.height() * whole.height());
    return write(whole.copy(place.toRect() & whole.rect()), quality);
}

QString ImageCrop::write(const QImage &image, int quality)
{
    static const QTemporaryDir folder;
    const QString file = folder.filePath(QUuid::createUuid().toString(QUuid::Id128) + QStringLiteral(".jpg"));
    return !image.isNull() && onWhite(image).save(file, "JPG", quality) ? file : QString();
}
