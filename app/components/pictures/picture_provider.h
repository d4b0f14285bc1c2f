#pragma once
#include <QColor>
#include <QQuickAsyncImageProvider>
#include <QUrl>

// One picture as a screen wants it.
struct PictureWish {
    QUrl address;
    qreal corner = 0;
    bool cover = true;
    QColor tint = Qt::transparent;

    QUrl toSource() const;
    static PictureWish fromId(const QString &id);

    QImage make(QIODevice *file, QSize size) const; // null: not a picture
};

class PictureProvider : public QQuickAsyncImageProvider {
public:
    QQuickImageResponse *requestImageResponse(const QString &id, const QSize &size) override;
    static void forget();
};
