#pragma once
#include "catalogue/codes/scan_qr.h"
#include "catalogue/form/entry_list.h"
#include "catalogue/form/product_record.h"

// The batches of a product. A row has the prices of the base unit as "sale_price", those of another unit as
// "sale_price/6"; where one is empty, the product's counts.
class Batches : public EntryList {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("They are made by their editor")
    Q_PROPERTY(QVariantList units READ unitChoices NOTIFY unitsChanged) // {value, label}, the base unit first
public:
    explicit Batches(QObject *parent) : EntryList(parent) {}

    void open(const ProductRecord &record);
    void setUnits(const QList<StockUnit> &units);
    QVariantList unitChoices() const { return m_unitChoices; }
    Q_INVOKABLE void addRow(bool startsEmpty = false); // on a purchase, which brings the stock
    Q_INVOKABLE void scan(TypedValues *row) { scanInto(row, nameKey()); }

    // `units`: those that the product has once it is saved.
    QJsonArray form(const StockListDatum &present, const QList<StockUnit> &units) const;

Q_SIGNALS:
    void unitsChanged();

private:
    QVariantMap faultsOf(const TypedValues &row) const override;
    QString nameKey() const override { return QStringLiteral("batch_number"); }
    QVariantMap changesOf(const TypedValues &row) const override;

    QList<StockUnit> m_units;
    QVariantList m_unitChoices;
};
