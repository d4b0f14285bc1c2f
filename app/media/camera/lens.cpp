/*
 * Passes torch, focus and zoom wishes on to the camera that was set last, within what it can do,
 * and announces the new values.
 */
#include "media/camera/lens.h"

void Lens::setCamera(Camera *camera)
{
    // Must come before the swap, because setFlash() speaks to m_camera: it is the old camera whose
    // torch goes out.
    setFlash(false);
    m_camera = camera;
    m_currentZoom = m_baseZoom = 1;
    if (camera) connect(camera, &Camera::recordingEnded, this, [this] { setFlash(false); });
    Q_EMIT changed();
}

void Lens::toggleFlash()
{
    if (hasTorch()) setFlash(!m_flashOn);
}

void Lens::setFlash(bool on)
{
    if (std::exchange(m_flashOn, on) == on) return;
    if (m_camera) m_camera->setTorch(on);
    Q_EMIT changed();
}

void Lens::onTapToFocus(QPointF point)
{
    if (canFocus()) m_camera->focusOn(point);
}

void Lens::onScaleUpdate(double scale)
{
    if (!m_camera || scale == 1) return;
    // The scale counts from the start of the pinch, hence the base and not the current zoom: from
    // 2, the scales 1.1 and then 1.5 give 2.2 and 3, not 3.3.
    const double zoom = std::max(m_camera->minZoom(), std::min(m_baseZoom * scale, m_camera->maxZoom()));
    if (std::abs(zoom - m_currentZoom) < 0.01) return;
    m_camera->setZoom(m_currentZoom = zoom);
    Q_EMIT changed();
    Q_EMIT zoomed();
}
