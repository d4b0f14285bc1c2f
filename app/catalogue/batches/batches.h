#pragma once
#include "catalogue/codes/scan_qr.h"
#include "catalogue/form/entry_list.h"
#include "catalogue/form/product_record.h"

// The batches of a product. A row has the prices of the base unit as "sale_price", those of another unit as
// "sale_price/6"; where one is empty, the product's counts, also once that has changed.
class Batches : public EntryList {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("They are made by their editor")
    Q_PROPERTY(QVariantList units READ unitChoices NOTIFY
                   unitsChanged) // {value, label, salePrice}, the base unit first
    // Of the batches on sale that cost otherwise than the product: "PN-02 ₹28". By unit, the base unit's
    // under "".
    Q_PROPERTY(QVariantMap ownPrices READ ownPrices NOTIFY changed)
public:
    explicit Batches(QObject *parent) : EntryList(parent) {}

    void open(const ProductRecord &record);
    void setUnits(const QList<StockUnit> &units);
    QVariantList unitChoices() const { return m_unitChoices; }
    QVariantMap ownPrices() const;
    int quantity() const;                              // in base units
    Q_INVOKABLE void beginWith(double quantity);       // a first batch, unless there is one
    void followStock(double quantity);                 // that batch, unless another quantity has been typed
    Q_INVOKABLE void addRow(bool startsEmpty = false); // on a purchase, which brings the stock
    Q_INVOKABLE void scan(TypedValues *row) { scanInto(row, nameKey()); }
    Q_INVOKABLE int leftOf(const QVariantMap &row) const; // in base units, if the quantity typed came in

    // `units`: those that the product has once it is saved.
    QJsonArray form(const StockListDatum &present, const QList<StockUnit> &units) const;
    // A price that the product has got from this edit is also that of batches.
    bool followPrices(const StockListDatum &present, const QList<StockUnit> &units) const;

    // What was typed would wipe out what another till has bought of a batch since the user has seen it. Null:
    // of none. He is asked about one after the other, each time with the record read anew.
    const Batch *countedElsewhere(const StockListDatum &present) const;
    QCoro::Task<bool> seesQuantity(const Batch &present);

Q_SIGNALS:
    void unitsChanged();

private:
    QVariantMap faultsOf(const TypedValues &row) const override;
    QString nameKey() const override { return QStringLiteral("batch_number"); }
    bool beginsRows() const override { return true; }
    QVariantMap changesOf(const TypedValues &row) const override;
    int quantityOf(const QVariantMap &row) const; // in base units
    QString purchaseUnit() const;                 // as a row names it
    const TypedValues *rowOf(const Batch &batch) const;

    QList<StockUnit> m_units;
    QVariantList m_unitChoices;
    QString m_begunWith;
    QHash<int, int> m_received; // by batch id, as the user has seen it
};
