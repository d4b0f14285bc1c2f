#include "media/viewer/media_entry.h"
#include "components/pictures/pictures.h"
#include "core/pages/this_page.h"

QUrl MediaEntry::address() const
{
    if (!m_item.file.isEmpty()) return QUrl::fromLocalFile(m_item.file);
    return Pictures::address(m_item.url);
}

void MediaEntry::setCaption(const QString &caption)
{
    if (caption == m_caption) return;
    m_caption = caption;
    ThisPage::setUnsaved(this, !caption.isEmpty());
    Q_EMIT captionChanged();
}

void MediaEntry::replacePicture(const QString &file)
{
    m_item = MediaItem::image(file);
    m_edits->resetImageCache();
    Q_EMIT itemChanged();
}
