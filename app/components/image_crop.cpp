#include "components/image_crop.h"
#include <QImage>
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
    static const QTemporaryDir folder;
    QImageReader reader(image.toLocalFile());
    reader.setAutoTransform(true);
    const QImage whole = reader.read();
    const QRectF place(part.x() * whole.width(), part.y() * whole.height(), part.width() * whole.width(),
                       part.height() * whole.height());
    const QString file = folder.filePath(QUuid::createUuid().toString(QUuid::Id128) + QStringLiteral(".jpg"));
    const QImage cut = whole.copy(place.toRect() & whole.rect());
    return !cut.isNull() && onWhite(cut).save(file, "JPG", quality) ? file : QString();
}
