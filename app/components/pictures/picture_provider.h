#pragma once
#include <QColor>
#include <QQuickAsyncImageProvider>
#include <QUrl>

class QThreadPool;

// One picture as a screen wants it.
struct PictureWish {
    QUrl address;
    qreal corner = 0;
    bool cover = true;
    QColor tint = Qt::transparent;
    int longestSide = 0; // of one that is made without a size; 0: as it comes

    QUrl toSource() const;
    static PictureWish fromId(const QString &id);

    QImage make(QIODevice *file, QSize size) const; // null: not a picture
};

class PictureProvider : public QQuickAsyncImageProvider {
public:
    QQuickImageResponse *requestImageResponse(const QString &id, const QSize &size) override;
    // Without a screen. `made` is called in the context's thread, with null if there is no such picture.
    static void fetch(const PictureWish &wish, QSize size, QObject *context,
                      std::function<void(const QImage &)> made);
    static void forget();
    static QThreadPool *workers(); // for whatever opens pictures
};
