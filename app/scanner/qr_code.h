#pragma once
#include "components/pictures/live_picture.h"

// A QR code that says `text`, on a white square. Its squares are whole pixels of the screen, and at least
// four white ones lie around it: so a phone reads it at once, whatever is behind.
class QrCode : public LivePicture {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text MEMBER m_text NOTIFY changed)
    Q_PROPERTY(Level level MEMBER m_level NOTIFY changed)
public:
    enum Level { L, M, Q, H }; // of error correction
    Q_ENUM(Level)

    explicit QrCode(QQuickItem *parent = nullptr);

Q_SIGNALS:
    void changed();

private:
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void updatePolish() override;

    QString m_text;
    Level m_level = L;
};
