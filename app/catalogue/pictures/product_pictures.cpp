/*
 * Keeps the pictures of a product while it is edited and adds the changes to the form. The user
 * sees one list, but there are two: names stored on the server, then local files, and remove finds
 * out which of them an index means. Picked and downloaded files both come in through add. Nothing
 * is put into a form before addTo.
 */
#include "catalogue/pictures/product_pictures.h"
#include "catalogue/saving/stock_add.h"
#include "components/files/file_picker.h"
#include "core/formats/json_text.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include <QImage>
#include <QUuid>

using namespace Qt::StringLiterals;

void ProductPictures::open(const ProductRecord &record)
{
    m_thumbnail = record.listed.thumbnail;
    // The thumbnail goes first, and removeDuplicates keeps the first of equal names, so it stays
    // in front even if the images list it again.
    m_stored = QStringList(m_thumbnail) + record.images;
    m_stored.removeAll(QString());
    m_stored.removeDuplicates();
    Q_EMIT changed();
}

QVariantList ProductPictures::shown() const
{
    QVariantList shown;
    for (const QString &name : m_stored)
        shown.append(QVariantMap{{u"image"_s, QString(u"uploads/product/"_s + name)}, {u"file"_s, u""_s}});
    for (const QString &file : m_files)
        shown.append(QVariantMap{{u"image"_s, u""_s}, {u"file"_s, file}});
    return shown;
}

void ProductPictures::remove(int index)
{
    if (index < 0 || index >= m_stored.size() + m_files.size()) return;
    // With 2 stored pictures and 1 added, index 1 is the second stored one and index 2 is the
    // first file. A stored name is remembered for the server, while a file is just dropped from
    // the list.
    if (index < m_stored.size())
        m_removed.append(m_stored.takeAt(index));
    else
        m_files.removeAt(index - m_stored.size());
    Q_EMIT changed();
}

void ProductPictures::addTo(FormData &form) const
{
    // The last argument is false if there was no thumbnail or it has been removed.
    addPictures(form, m_files, m_stored.contains(m_thumbnail));
    if (!m_removed.isEmpty()) form.add(u"remove_images"_s, jsonText(QJsonArray::fromStringList(m_removed)));
}

void ProductPictures::add(const QStringList &files)
{
    m_files += files;
    m_files.removeDuplicates();
    Q_EMIT changed();
}

QCoro::Task<void> ProductPictures::addPicked()
{
    const QPointer self = this;
    const QVariant files = co_await FilePicker::pickPicture();
    if (self) add(files.toStringList());
}

QCoro::Task<void> ProductPictures::addFound(QString name)
{
    const QPointer self = this;
    const QVariant answer = co_await dialogs::childbottomsheet(u"PictureSearchSheet"_s, {{u"query"_s, name}});
    const auto picture = answer.value<QImage>();
    // An answer without a picture in it gives a null QImage and ends here without a message.
    if (!self || picture.isNull()) co_return;

    // Made when first needed. The directory and its files are deleted with this object, so they
    // can't be used after it.
    if (!m_downloads) m_downloads.emplace();
    // JPEG has no transparency, so a picture with an alpha channel becomes a PNG; save() goes by
    // the suffix. The random name keeps downloads from overwriting each other.
    const QString file = m_downloads->filePath(QUuid::createUuid().toString(QUuid::Id128) +
                                               (picture.hasAlphaChannel() ? u".png"_s : u".jpg"_s));
    if (m_downloads->isValid() && picture.save(file))
        add({file});
    else
        utils::showWarning(qsTr("filenotsaved"));
}
