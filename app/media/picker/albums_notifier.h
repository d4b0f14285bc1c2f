#pragma once
#include "core/lists/row_list.h"
#include "media/library/media_library.h"
#include "media/media_item.h"

struct AlbumWrapper {
    Q_GADGET
    Q_PROPERTY(MediaAlbum album MEMBER album CONSTANT)
    Q_PROPERTY(int assetCount MEMBER assetCount CONSTANT)
    Q_PROPERTY(MediaAsset cover MEMBER cover CONSTANT)
public:
    QString id;
    MediaAlbum album;
    int assetCount = 0;
    MediaAsset cover; // its tile makes the thumbnail: no album waits for it, or is lost with it

    bool operator==(const AlbumWrapper &) const = default;
};

// The albums of one picker, and whether it may see them.
class AlbumsNotifier : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(GalleryType::Value galleryType MEMBER galleryType NOTIFY changed)
    Q_PROPERTY(RowListModel *albums READ albums CONSTANT)
    Q_PROPERTY(bool isLoading READ isLoading NOTIFY changed)
    Q_PROPERTY(bool hasFailed READ hasFailed NOTIFY changed)
    Q_PROPERTY(bool isDenied READ isDenied NOTIFY changed)
    Q_PROPERTY(bool isLimited READ isLimited NOTIFY changed)
public:
    explicit AlbumsNotifier(QObject *parent = nullptr);

    // Asks for access, and lists the albums if that has changed. It is done again whenever the user comes
    // back to the program.
    QCoro::Task<void> checkPermission();
    QCoro::Task<void> loadAlbums();
    Q_INVOKABLE void start() { checkPermission(); }
    Q_INVOKABLE void openSettings() { mediaLibrary()->openSettings(); }

    RowList<AlbumWrapper, &AlbumWrapper::id> *albums() { return &m_albums; }
    bool isLoading() const { return m_isLoading; }
    bool hasFailed() const { return m_hasFailed; }
    bool isDenied() const;
    bool isLimited() const { return m_access == MediaAccessState::limited; }

    GalleryType::Value galleryType = GalleryType::ForChat;

Q_SIGNALS:
    void changed();
    void listed(const MediaAlbum &recent); // the one with all media, else the first

private:
    RowList<AlbumWrapper, &AlbumWrapper::id> m_albums{this};
    MediaAccessState m_access = MediaAccessState::denied;
    bool m_isLoading = true;
    bool m_hasFailed = false;
    int m_token = 0;
};
