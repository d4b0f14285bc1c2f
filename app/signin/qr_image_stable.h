#pragma once
#include "components/pictures/live_picture.h"

// A QR code that came as a picture in Base64, bare or as a data address. A new one takes its place without a
// blank moment.
class QrImageStable : public LivePicture {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString code MEMBER m_code WRITE setCode NOTIFY changed)
    Q_PROPERTY(bool valid READ valid NOTIFY changed)
public:
    using LivePicture::LivePicture;

    void setCode(const QString &code);
    bool valid() const { return !picture().isNull(); }

Q_SIGNALS:
    void changed();

private:
    QString m_code;
};
