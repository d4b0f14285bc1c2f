#pragma once
#include "platform/camera.h"
#include <QQuickPaintedItem>
#include <memory>

// Films for as long as it is there, and takes photos.
class PhotoCamera : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool filming READ filming NOTIFY filmed)
public:
    explicit PhotoCamera(QQuickItem *parent = nullptr);

    bool filming() const { return !m_picture.isNull(); }
    Q_INVOKABLE QString take() const; // the photo's file, which lasts for this run
    void paint(QPainter *painter) override;

Q_SIGNALS:
    void filmed();
    void failed(); // there is no camera, or no longer

private:
    std::unique_ptr<Camera> m_camera;
    QImage m_picture;
};
