#pragma once
#include <QObject>
#include <QRectF>
#include <QUrl>
#include <QtQml/qqmlregistration.h>

// Cuts pictures.
class ImageCrop : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    using QObject::QObject;

    // Writes a part of a picture, measured in shares of its size, to a new JPEG file that lasts for this run.
    // Empty: the picture can't be read, or the file not be written.
    Q_INVOKABLE static QString save(const QUrl &image, const QRectF &part, int quality);
};
