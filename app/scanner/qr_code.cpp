#include "scanner/qr_code.h"
#include "scanner/codes.h"

QrCode::QrCode(QQuickItem *parent) : LivePicture(parent)
{
    setSmooth(false); // its squares have sharp edges at any size
}

void QrCode::setText(const QString &text)
{
    m_text = text;
    setPicture(codes::drawQrCode(text));
    Q_EMIT textChanged();
}
