#pragma once
#include <QCoroTask>
#include <QFuture>
#include <QVariant>
#include <QtQml/qqmlregistration.h>
#include <memory>
#include <optional>

enum class MediaAccessState { notDetermined, restricted, denied, authorized, limited };

struct MediaAlbum {
    Q_GADGET
    QML_VALUE_TYPE(mediaAlbum)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
public:
    QString id;
    QString name;
    bool isAllMedia = false;
    QVariant contents; // the library's own note of what is in it

    bool operator==(const MediaAlbum &) const = default;
};

struct MediaAsset {
    Q_GADGET
    QML_VALUE_TYPE(mediaAsset)
    Q_PROPERTY(QString assetId MEMBER id CONSTANT)
    Q_PROPERTY(QString title MEMBER title CONSTANT)
    Q_PROPERTY(bool isVideo READ isVideo CONSTANT)
public:
    enum class Kind { other, image, video, audio };

    QString id;
    QString title; // the name of its file
    Kind kind = Kind::other;

    static Kind kindOf(const QString &fileName);
    bool isVideo() const { return kind == Kind::video; }
    bool operator==(const MediaAsset &other) const { return id == other.id; }
};

// The user's pictures and videos, as the picker sees them. A list that can't be read is nothing.
class MediaLibrary {
public:
    virtual ~MediaLibrary() = default;

    virtual QCoro::Task<MediaAccessState> requestAccess() = 0;
    virtual void openSettings() = 0; // where access is granted

    virtual QCoro::Task<std::optional<QList<MediaAlbum>>> albums(bool videosOnly) = 0;
    virtual QCoro::Task<int> assetCount(MediaAlbum album) = 0;
    virtual QCoro::Task<std::optional<QList<MediaAsset>>> assets(MediaAlbum album, int start, int end) = 0;

    virtual QFuture<QByteArray> thumbnail(const MediaAsset &asset, int size) = 0; // JPEG; empty: none
    virtual QString file(const MediaAsset &asset) = 0;                            // empty: none
};

// The user's picture and video folders, unless a test has put another library here.
std::unique_ptr<MediaLibrary> &mediaLibrary();
