#pragma once
#include "catalogue/batches/batches.h"
#include "catalogue/editor/product_details.h"
#include "catalogue/packaging/packaging_variants.h"

// The unit in which a product is counted and priced. 82.5 kg at 120 are not 82.5 g at 120: while another one
// is chosen than the stored, what was meant for that has to be typed anew.
class BaseUnit : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("It is made by its editor")
    Q_PROPERTY(QString former READ former NOTIFY changed) // the stored one, while another is chosen
    Q_PROPERTY(bool isFixed READ isFixed NOTIFY changed)  // stored batches are counted in it
public:
    BaseUnit(ProductDetails *details, PackagingVariants *packaging, Batches *batches, QObject *parent);

    void open(const StockListDatum &record);
    void follow(const QVariantList &offered);

    QString former() const { return m_other.isEmpty() ? QString() : m_storedName; }
    bool isFixed() const;

Q_SIGNALS:
    void changed();

private:
    void presetFrom(const QVariantList &offered);
    void askAnew();

    ProductDetails *m_details;
    PackagingVariants *m_packaging;
    Batches *m_batches;
    QString m_storedName; // empty: it has none yet
    QString m_usual;      // the id of the one that a new product begins with
    QString m_other;      // the id of the chosen one, where it is not the stored
};
