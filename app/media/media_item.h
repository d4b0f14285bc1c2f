#pragma once
#include <QVariant>
#include <QtQml/qqmlregistration.h>

enum class MediaKind { image, video };

// Where the viewer's media came from; in QML MediaSource.Camera.
namespace MediaSource {
Q_NAMESPACE
QML_ELEMENT
enum Value { Gallery, Camera, None };
Q_ENUM_NS(Value)
} // namespace MediaSource

namespace GalleryType {
Q_NAMESPACE
QML_ELEMENT
enum Value { ForChat, ForReels, ForStatus }; // ForReels: one video
Q_ENUM_NS(Value)
} // namespace GalleryType

// A picture or video on its way between picker, camera and viewer. Its caption and edits are the viewer's.
//
// The picker is the page "Gallery". It closes itself, wherever it lies:
//
//     NavRouter.push(useNavigator, "Gallery", {isAddMore: true, preselectedPaths: paths})
//
// With isAddMore it answers with a list for MediaItem::listOf(): every given file that the user has not
// unticked, then the new ones. The list may be empty; closed without a choice, it answers nothing.
// Without, it opens the sheet "PictureView" with mediaItems, mediaSource (Camera) and default_close (true).
struct MediaItem {
    Q_GADGET
    QML_VALUE_TYPE(mediaItem)
    Q_PROPERTY(QString file MEMBER file CONSTANT)
    Q_PROPERTY(QString url MEMBER url CONSTANT)
    Q_PROPERTY(bool isImage READ isImage CONSTANT)
public:
    MediaKind kind = MediaKind::image;
    QString file; // or none, for a picture on the server
    QString url;

    static MediaItem image(const QString &file) { return {MediaKind::image, file, {}}; }
    static MediaItem video(const QString &file) { return {MediaKind::video, file, {}}; }

    bool isImage() const { return kind == MediaKind::image; }
    bool operator==(const MediaItem &) const = default;

    // As the argument or the answer of a page.
    static QVariant toVariant(const QList<MediaItem> &items);
    static QList<MediaItem> listOf(const QVariant &items);
};
