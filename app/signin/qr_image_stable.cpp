#include "signin/qr_image_stable.h"
#include "components/pictures/received_picture.h"

void QrImageStable::setCode(const QString &code)
{
    m_code = code;
    setPicture(readReceived(QByteArray::fromBase64(code.section(u',', -1).toLatin1())));
    Q_EMIT changed();
}
