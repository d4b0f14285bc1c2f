#include "scanner/qr_code.h"
#include "scanner/codes.h"
#include <QPainter>
#include <QQuickWindow>

QrCode::QrCode(QQuickItem *parent) : LivePicture(parent)
{
    setSmooth(false);
    connect(this, &QrCode::changed, this, &QQuickItem::polish);
    connect(this, &QQuickItem::widthChanged, this, &QQuickItem::polish);
    connect(this, &QQuickItem::heightChanged, this, &QQuickItem::polish);
}

void QrCode::itemChange(ItemChange change, const ItemChangeData &data)
{
    if (change == ItemDevicePixelRatioHasChanged) polish();
    LivePicture::itemChange(change, data);
}

void QrCode::updatePolish()
{
    const int pixels = qRound(std::min(width(), height()) * window()->effectiveDevicePixelRatio());
    const QImage code =
        codes::drawQrCode(m_text, {.level = codes::ErrorCorrection(m_level), .margin = 4, .within = pixels});
    if (code.isNull() || code.width() >= pixels) return setPicture(code);

    // As large as the item, so that nothing is stretched.
    QImage square(pixels, pixels, QImage::Format_RGB32);
    square.fill(Qt::white);
    const int rest = (pixels - code.width()) / 2;
    QPainter(&square).drawImage(rest, rest, code);
    setPicture(square);
}
