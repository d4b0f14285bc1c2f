#include "components/files/image_crop.h"
#include "components/files/new_files.h"
#include "components/pictures/received_picture.h"
#include "core/translation_service.h"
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

void ImageCrop::open(const QUrl &image)
{
    const auto isPicture = [file = image.toLocalFile()] {
        QImageReader reader;
        return openReceived(reader, file);
    };
    QtConcurrent::run(isPicture).then(
        this, [this](bool isPicture) { isPicture ? Q_EMIT opened() : Q_EMIT failed(); });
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

// While it is read: the whole of a phone's largest photos is more than Qt will hold.
static QImage readReduced(const QString &file)
{
    constexpr int longestSide = 4096;
    QImageReader reader;
    const bool isPicture = openReceived(reader, file);
    reader.setAutoTransform(true);
    const QSize stored = reader.size();
    if (std::max(stored.width(), stored.height()) > longestSide)
        reader.setScaledSize(stored.scaled(longestSide, longestSide, Qt::KeepAspectRatio));
    const QImage image = isPicture ? reader.read() : QImage();
    if (image.isNull()) qInfo("Crop error: %s", qPrintable(reader.errorString()));
    return image;
}

QString ImageCrop::failure(const QUrl &image)
{
    QImageReader reader;
    openReceived(reader, image.toLocalFile());
    const QSize size = reader.size();
    const qint64 megabytes = (qint64(size.width()) * size.height() * 4) >> 20;
    return megabytes >= QImageReader::allocationLimit() ? qsTr("picturetoolarge") : qsTr("couldnotcrop");
}

QString ImageCrop::save(const QUrl &image, const QRectF &part, int quality)
{
    const QImage whole = readReduced(image.toLocalFile());
    const QRectF place(part.x() * whole.width(), part.y() * whole.height(), part.width() * whole.width(),
                       part.height() * whole.height());
    return write(whole.copy(place.toRect() & whole.rect()), quality);
}

QString ImageCrop::write(const QImage &image, int quality)
{
    const QString file = NewFiles::temporary(u"picture"_s, u"jpg"_s);
    return !image.isNull() && NewFiles::writePicture(onWhite(image), file, "JPG", quality) ? file : QString();
}
