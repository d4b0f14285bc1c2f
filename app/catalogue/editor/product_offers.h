#pragma once
#include "catalogue/editor/product_details.h"
#include <QPointer>

// What the editor's pickers offer, each item as {value, label}. The product's own units and rate are among
// them.
class ProductOffers : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("They are made by their editor")
    Q_PROPERTY(QVariantList units READ units NOTIFY changed)
    Q_PROPERTY(QVariantList gstSlabs READ gstSlabs NOTIFY changed)
    Q_PROPERTY(QVariantList categories READ categories NOTIFY changed)
    Q_PROPERTY(QVariantList menuLabels READ labels NOTIFY changed)
    Q_PROPERTY(bool loading READ loading NOTIFY changed)
    Q_PROPERTY(bool failed READ failed NOTIFY changed)
public:
    explicit ProductOffers(QObject *parent);

    void open(const StockListDatum &product);
    Q_INVOKABLE void load();
    Q_INVOKABLE void addUnits(TypedValues *row) { openUnits(row); } // one that is added alone is chosen there

    QVariantList units() const;
    QVariantList gstSlabs() const;
    QVariantList categories() const;
    QVariantList labels() const;
    bool loading() const;
    bool failed() const;

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> openUnits(QPointer<TypedValues> row);

    StockListDatum m_product;
};
