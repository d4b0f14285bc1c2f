#include "media/picker/gallery_state_controller.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

static MediaItem itemOf(const QString &file, MediaAsset::Kind kind)
{
    return kind == MediaAsset::Kind::video ? MediaItem::video(file) : MediaItem::image(file);
}

void GalleryStateController::enableSelectMode()
{
    if (!std::exchange(m_canSelect, true)) Q_EMIT changed();
}

void GalleryStateController::disableSelectMode()
{
    m_canSelect = false;
    m_selected.clear();
    Q_EMIT changed();
}

bool GalleryStateController::selectAsset(const MediaAsset &asset)
{
    if (isSelected(asset)) return true;
    if (isFull()) return false;
    m_untickedFiles.remove(mediaLibrary()->file(asset));
    m_selected.append({{asset.id, asset}});
    Q_EMIT changed();
    return true;
}

void GalleryStateController::unselectAsset(const MediaAsset &asset)
{
    if (!m_selected.remove(asset.id)) return;
    m_untickedFiles.insert(mediaLibrary()->file(asset));
    Q_EMIT changed();
}

QStringList GalleryStateController::selectedIds() const
{
    QStringList ids;
    for (const AssetWrapper &row : m_selected.rows())
        ids.append(row.id);
    return ids;
}

void GalleryStateController::applyPreselection(AlbumAssetsNotifier *shown)
{
    if (m_preselectionApplied) return;
    QStringList names;
    for (const QString &path : std::as_const(preselectedPaths))
        names.append(path.section(u'/', -1));
    QList<AssetWrapper> matches;
    for (const AssetWrapper &row : shown->assets()->rows())
        if (matches.size() < limit() && names.contains(row.asset.title)) matches.append(row);
    if (matches.isEmpty()) return;

    m_preselectionApplied = m_canSelect = true;
    m_selected.replaceRows(matches);
    Q_EMIT changed();
}

void GalleryStateController::tap(const MediaAsset &asset)
{
    if (!m_canSelect)
        prepareAttachments({{asset.id, asset}});
    else if (isSelected(asset))
        unselectAsset(asset);
    else if (!selectAsset(asset))
        messages->replaceSnackBar(qsTr("selectupto", {{"count", limit()}}));
}

void GalleryStateController::send()
{
    prepareAttachments(m_selected.rows());
}

void GalleryStateController::prepareAttachments(const QList<AssetWrapper> &assets)
{
    QList<MediaItem> items;
    for (const AssetWrapper &row : assets)
        if (const QString file = mediaLibrary()->file(row.asset); !file.isEmpty())
            items.append(itemOf(file, row.asset.kind));

    if (isAddMore) return ThisPage::close(this, MediaItem::toVariant(afterGivenFiles(items)));
    // As from the camera: the viewer tells by that how much to close after sending.
    dialogs::childbottomsheet(u"PictureView"_s, {{u"mediaItems"_s, MediaItem::toVariant(items)},
                                                 {u"mediaSource"_s, int(MediaSource::Camera)},
                                                 {u"default_close"_s, true}});
}

// The selection can't hold them all: some lie further down, some outside the library.
QList<MediaItem> GalleryStateController::afterGivenFiles(const QList<MediaItem> &chosen) const
{
    QList<MediaItem> items;
    for (const QString &file : preselectedPaths)
        if (!m_untickedFiles.contains(file)) items.append(itemOf(file, MediaAsset::kindOf(file)));
    for (const MediaItem &item : chosen)
        if (!items.contains(item)) items.append(item);
    return items;
}
