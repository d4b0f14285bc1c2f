#pragma once
#include <QImage>
#include <QQuickPaintedItem>

// A QR code that came as a picture in Base64, bare or as a data address. A new one takes its place without a
// blank moment.
class QrImageStable : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString code MEMBER m_code WRITE setCode NOTIFY changed)
    Q_PROPERTY(bool valid READ valid NOTIFY changed)
public:
    using QQuickPaintedItem::QQuickPaintedItem;

    void setCode(const QString &code);
    bool valid() const { return !m_picture.isNull(); }
    void paint(QPainter *painter) override;

Q_SIGNALS:
    void changed();

private:
    QString m_code;
    QImage m_picture;
};
