/*
 * Lets the user choose pictures, reduces each on a worker thread and hands those within the size
 * limit to the page's callback, one at a time and in order. The picker may be destroyed during any
 * wait, so it is checked after each one before a member is touched.
 */
#include "onboarding/profile/photos/limited_picker.h"
#include "components/files/file_picker.h"
#include "components/files/image_crop.h"
#include "components/pictures/received_picture.h"
#include <QCoroFuture>
#include <QFileInfo>
#include <QImageReader>
#include <QPointer>
#include <QtConcurrentRun>

// The file itself where nothing is gained, or where it can't be read as a picture.
static QString reduced(const QString &file, int quality, int width)
{
    QImageReader reader;
    if (quality == 0 || !openReceived(reader, file)) return file;
    reader.setAutoTransform(true);
    // The size as stored, before any turning. A photo of 4000 x 3000 that is shown turned is 3000
    // wide; for a width of 1800 it is read at 2400 x 1800 and then turned.
    const QSize stored = reader.size();
    const bool isTurned = reader.transformation() & QImageIOHandler::TransformationRotate90;
    const int shownWidth = isTurned ? stored.height() : stored.width();
    const bool isTooWide = width > 0 && shownWidth > width;
    // While it is read: the whole of a phone's largest photos is more than Qt will hold.
    if (isTooWide) reader.setScaledSize(stored * (double(width) / shownWidth));
    const QString copy = ImageCrop::write(reader.read(), quality);
    if (copy.isEmpty()) return file;
    // A copy made narrower is always kept; one that was only re-encoded has to be smaller than the
    // original.
    if (isTooWide || QFileInfo(copy).size() < QFileInfo(file).size()) return copy;
    QFile::remove(copy);
    return file;
}

QCoro::Task<void> LimitedPicker::pick(std::function<bool(const QString &)> take)
{
    if (m_busy) co_return;
    const QPointer self = this;
    setBusy(true);
    const QStringList chosen = co_await FilePicker::choosePictures(m_wish.several);
    if (!self) co_return;
    for (const QString &original : chosen) {
        // A free function that gets copies of its arguments, so the worker never touches this
        // object.
        const QString file = co_await QtConcurrent::run(reduced, original, m_wish.quality, m_wish.width);
        if (!self) co_return;
        // A file that is too large is skipped and the next one follows, while a refusal by `take`
        // ends the loop.
        if (QFileInfo(file).size() > largestFile)
            m_wish.tooLarge();
        else if (!take(file))
            break;
    }
    setBusy(false);
}

void LimitedPicker::setBusy(bool busy)
{
    m_busy = busy;
    Q_EMIT busyChanged();
}
