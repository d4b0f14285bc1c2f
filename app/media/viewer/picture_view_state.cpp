#include "media/viewer/picture_view_state.h"
#include "core/pages/this_page.h"
#include "dialogs/sheet.h"
#include "media/open_over.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"

using namespace Qt::StringLiterals;

static constexpr int LastIndexAfterAdding = 999;

static QStringList textsOf(const QVariantList &values)
{
    QStringList texts;
    for (const QVariant &value : values)
        texts += value.value<QVariant>().toString(); // Qt 6.8 wraps those of a QStringList once more
    texts.removeAll(QString());
    return texts;
}

void PictureViewState::resolveItems(const QVariantList &mediaItems, const QVariantList &imageFiles,
                                    const QVariantList &imageUrls)
{
    for (const MediaItem &item : MediaItem::listOf(mediaItems))
        append(item);
    if (m_entries.isEmpty()) {
        for (const QString &file : textsOf(imageFiles))
            append(MediaItem::image(file));
        for (const QString &url : textsOf(imageUrls))
            append({.url = url});
    }
    show(0);
}

void PictureViewState::goToPage(int index)
{
    const int pages = index - m_currentIndex;
    if (index < 0 || index >= count() || pages == 0) return;
    show(index);
    Q_EMIT turned(pages);
}

void PictureViewState::deleteEntry(int index)
{
    if (index < 0 || index >= count()) return;
    if (count() == 1) return ThisPage::close(this);
    remove(m_entries[index]);
    show(index < m_currentIndex ? m_currentIndex - 1 : m_currentIndex);
}

// Null: there is only what the window begins with.
static OpenPage *pageBeneath(OpenPage *page)
{
    const QList<PanelPage *> stack =
        panelNavProvider->stack().contains(page) ? panelNavProvider->stack() : rootNavigator->stack();
    PanelPage *beneath = stack.value((qobject_cast<Sheet *>(page) ? stack.size() : stack.indexOf(page)) - 1);
    return beneath && beneath->layer() != PanelPage::Base ? beneath : nullptr;
}

void PictureViewState::closeBackToChat()
{
    OpenPage *page = ThisPage::of(this);
    if (!page || m_mediaSource == MediaSource::None) return;
    const bool takesOpenerAlong = m_defaultClose == (m_mediaSource == MediaSource::Gallery);
    const QPointer opener = takesOpenerAlong ? pageBeneath(page) : nullptr;
    page->close();
    if (opener) opener->close();
}

QCoro::Task<void> PictureViewState::askForMore()
{
    if (std::exchange(m_isAddingMore, true)) co_return;
    Q_EMIT changed();

    const QPointer self = this;
    const bool fromCamera = m_mediaSource == MediaSource::Camera;
    const QVariant answer = co_await (fromCamera ? openCamera() : openGallery());
    if (!self) co_return;
    m_isAddingMore = false;
    if (answer.isValid() && fromCamera) append(answer.value<MediaItem>());
    Q_EMIT changed();
    if (answer.isValid() && !fromCamera) reconcileGallerySelection(MediaItem::listOf(answer));
}

Answer PictureViewState::openGallery() const
{
    QStringList paths;
    for (const MediaEntry *entry : m_entries)
        if (!entry->file().isEmpty()) paths += entry->file();
    return openOver(this, m_defaultClose, u"Gallery"_s, {{"isAddMore", true}, {"preselectedPaths", paths}});
}

Answer PictureViewState::openCamera() const
{
    return openOver(this, m_defaultClose, u"CameraScreen"_s);
}

void PictureViewState::reconcileGallerySelection(const QList<MediaItem> &selection)
{
    QSet<QString> selected, kept;
    for (const MediaItem &item : selection)
        selected += MediaEntry::nameOf(item);
    for (MediaEntry *entry : entries()) {
        if (entry->file().isEmpty() || selected.contains(entry->name()))
            kept += entry->name();
        else
            remove(entry);
    }
    for (const MediaItem &item : selection) {
        if (item.file.isEmpty() || !kept.contains(MediaEntry::nameOf(item))) append(item);
        kept += MediaEntry::nameOf(item);
    }
    if (m_entries.isEmpty()) return ThisPage::close(this);
    show(std::min(m_currentIndex, LastIndexAfterAdding));
}

void PictureViewState::append(const MediaItem &item)
{
    m_entries += new MediaEntry(item, this);
    m_model->append(m_entries.last());
}

void PictureViewState::remove(MediaEntry *entry)
{
    m_entries.removeOne(entry);
    m_model->take(entry);
    entry->deleteLater(); // after its page and its thumbnail
}

void PictureViewState::show(int index)
{
    m_currentIndex = std::max(0, std::min(index, count() - 1));
    Q_EMIT changed();
}
