#pragma once
#include "media/picker/album_assets_notifier.h"

// What is selected in one picker, and where it goes.
class GalleryStateController : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isAddMore MEMBER isAddMore NOTIFY changed)
    Q_PROPERTY(QStringList preselectedPaths MEMBER preselectedPaths NOTIFY changed)
    Q_PROPERTY(bool canSelect READ canSelect NOTIFY changed) // select mode
    Q_PROPERTY(RowListModel *selectedAssets READ selectedAssets CONSTANT)
    Q_PROPERTY(QStringList selectedIds READ selectedIds NOTIFY changed)
    Q_PROPERTY(bool isFull READ isFull NOTIFY changed)
    Q_PROPERTY(int limit READ limit CONSTANT)
public:
    using QObject::QObject;

    Q_INVOKABLE void enableSelectMode();
    Q_INVOKABLE void disableSelectMode(); // empties the selection, which unticks none of the given files

    bool isSelected(const MediaAsset &asset) const { return m_selected.find(asset.id); }
    bool selectAsset(const MediaAsset &asset); // false: the selection is full
    void unselectAsset(const MediaAsset &asset);
    Q_INVOKABLE void applyPreselection(AlbumAssetsNotifier *shown);

    Q_INVOKABLE void tap(const MediaAsset &asset);
    Q_INVOKABLE void send();

    bool canSelect() const { return m_canSelect; }
    AssetRows *selectedAssets() { return &m_selected; }
    QStringList selectedIds() const;
    bool isFull() const { return m_selected.count() >= limit(); }
    static int limit() { return 5; }

    bool isAddMore = false;
    QStringList preselectedPaths;

Q_SIGNALS:
    void changed();

private:
    void prepareAttachments(const QList<AssetWrapper> &assets);
    QList<MediaItem> afterGivenFiles(const QList<MediaItem> &chosen) const;

    AssetRows m_selected{this};
    QSet<QString> m_untickedFiles;
    bool m_canSelect = false;
    bool m_preselectionApplied = false;
};
