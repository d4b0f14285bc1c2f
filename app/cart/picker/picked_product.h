#pragma once
#include "cart/picker/product_face.h"
#include "cart/pieces/lines/line_texts.h"

// A product in the picker: its face, its tick for labels and, where there is a draft, its line.
class PickedProduct : public LineTexts {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ProductFace face READ face NOTIFY faceChanged)
    Q_PROPERTY(bool isOnBill READ isOnBill NOTIFY lineChanged)
    Q_PROPERTY(bool isTicked READ isTicked NOTIFY tickChanged)
public:
    explicit PickedProduct(QObject *parent = nullptr);

    const ProductFace &face() const { return m_face; }
    bool isOnBill() const { return line().quantity() > 0; }
    bool isTicked() const;
    Q_INVOKABLE QString captionOf(const LineBatch &batch) const; // what was received of it, and its price

Q_SIGNALS:
    void faceChanged();
    void tickChanged();

private:
    void showFace();

    ProductFace m_face;
};
