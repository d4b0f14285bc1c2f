#pragma once
#include "catalogue/labels/barcode_label.h"
#include "catalogue/labels/label_roll.h"
#include <QQuickPaintedItem>

// A label on screen, as wide as the item.
class LabelPicture : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(BarcodeLabel label MEMBER m_label NOTIFY changed)
    Q_PROPERTY(LabelRoll roll MEMBER m_roll NOTIFY changed)
public:
    explicit LabelPicture(QQuickItem *parent = nullptr);
    void paint(QPainter *painter) override;

Q_SIGNALS:
    void changed();

private:
    BarcodeLabel m_label;
    LabelRoll m_roll;
};
