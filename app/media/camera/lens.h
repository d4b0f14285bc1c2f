#pragma once
#include "platform/camera.h"
#include <QPointer>
#include <QtQml/qqmlregistration.h>

// Torch, zoom and focus of the open camera, as far as it has them.
class Lens : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The camera screen has one.")
    Q_PROPERTY(bool hasTorch READ hasTorch NOTIFY changed)
    Q_PROPERTY(bool flashOn MEMBER m_flashOn NOTIFY changed)
    Q_PROPERTY(bool canFocus READ canFocus NOTIFY changed)
    Q_PROPERTY(double currentZoom MEMBER m_currentZoom NOTIFY changed)
public:
    using QObject::QObject;

    void setCamera(Camera *camera); // one that films, or none

    bool hasTorch() const { return m_camera && m_camera->hasTorch(); }
    bool canFocus() const { return m_camera && m_camera->canFocus(); }

    Q_INVOKABLE void toggleFlash();
    Q_INVOKABLE void onTapToFocus(QPointF point); // in shares of the picture's size
    Q_INVOKABLE void onScaleStart() { m_baseZoom = m_currentZoom; }
    Q_INVOKABLE void onScaleUpdate(double scale); // since the start

Q_SIGNALS:
    void changed();
    void zoomed();

private:
    void setFlash(bool on);

    QPointer<Camera> m_camera;
    bool m_flashOn = false;
    double m_currentZoom = 1;
    double m_baseZoom = 1;
};
