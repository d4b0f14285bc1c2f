#pragma once
#include "core/lists/object_list.h"
#include "core/pages/answer.h"
#include "media/viewer/media_entry.h"
#include <QCoroTask>

// The entries of the viewer, and which of them is shown.
class PictureViewState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MediaSource::Value mediaSource MEMBER m_mediaSource NOTIFY changed)
    Q_PROPERTY(bool default_close MEMBER m_defaultClose NOTIFY changed) // what it opens fills the window
    Q_PROPERTY(QAbstractItemModel *entries READ model CONSTANT)
    Q_PROPERTY(int count READ count NOTIFY changed)
    Q_PROPERTY(int currentIndex READ currentIndex NOTIFY changed)
    Q_PROPERTY(MediaEntry *current READ current NOTIFY changed)
    Q_PROPERTY(bool isAddingMore MEMBER m_isAddingMore NOTIFY changed)
public:
    using QObject::QObject;

    QAbstractItemModel *model() const { return m_model; }
    QList<MediaEntry *> entries() const { return m_entries; }
    int count() const { return int(m_entries.size()); }
    int currentIndex() const { return m_currentIndex; }
    MediaEntry *current() const { return m_entries.value(m_currentIndex); }

    Q_INVOKABLE void resolveItems(const QVariantList &mediaItems, const QVariantList &imageFiles,
                                  const QVariantList &imageUrls);
    Q_INVOKABLE void goToPage(int index);
    Q_INVOKABLE void deleteEntry(int index); // with the only one, the viewer closes
    Q_INVOKABLE void addMore() { askForMore(); }
    void closeBackToChat(); // after sending; a viewer without a source stays

    // Entries that are still selected stay as they are. Files are told apart by their names alone.
    void reconcileGallerySelection(const QList<MediaItem> &selection);

Q_SIGNALS:
    void changed();
    void turned(int pages); // by the user, to another entry

private:
    QCoro::Task<void> askForMore();
    Answer openGallery() const;
    Answer openCamera() const;
    void append(const MediaItem &item);
    void remove(MediaEntry *entry);
    void show(int index);

    MediaSource::Value m_mediaSource = MediaSource::None;
    bool m_defaultClose = false;
    QList<MediaEntry *> m_entries;
    ObjectList *m_model = new ObjectList("entry", this);
    int m_currentIndex = 0;
    bool m_isAddingMore = false;
};
