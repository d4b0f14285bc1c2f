#include "components/files/image_crop.h"
#include "components/files/new_files.h"
#include <QFutureWatcher>
#include <QImageReader>
#include <QPainter>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

static QImage onWhite(const QImage &image)
{
    QImage opaque(image.size(), QImage::Format_RGB32);
    opaque.fill(Qt::white);
    QPainter(&opaque).drawImage(opaque.rect(), image); // also one that Qt takes for "@2x"
    return opaque;
}

void ImageCrop::start(const QUrl &image, const QRectF &part, int quality)
{
    if (std::exchange(m_cutting, true)) return;
    Q_EMIT cuttingChanged();
    auto *work = new QFutureWatcher<QString>(this);
    connect(work, &QFutureWatcherBase::finished, this, [this, work] {
        work->deleteLater();
        m_cutting = false;
        Q_EMIT cuttingChanged();
        work->result().isEmpty() ? Q_EMIT failed() : Q_EMIT cut(work->result());
    });
    work->setFuture(QtConcurrent::run(save, image, part, quality));
}

QString ImageCrop::save(const QUrl &image, const QRectF &part, int quality)
{
    QImageReader reader(image.toLocalFile());
    reader.setAutoTransform(true);
    const QImage whole = reader.read();
    if (whole.isNull()) qInfo("Crop error: %s", qPrintable(reader.errorString()));
    const QRectF place(part.x() * whole.width(), part.y() * whole.height(), part.width() * whole.width(),
                       part.height() * whole.height());
    return write(whole.copy(place.toRect() & whole.rect()), quality);
}

QString ImageCrop::write(const QImage &image, int quality)
{
    const QString file = NewFiles::temporary(u"picture"_s, u"jpg"_s);
    return !image.isNull() && NewFiles::writePicture(onWhite(image), file, "JPG", quality) ? file : QString();
}
