#pragma once
#include "catalogue/form/entry_list.h"
#include "catalogue/form/product_record.h"

// The units in which a product is traded, with their prices. The first row is the base unit.
class PackagingVariants : public EntryList {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("They are made by their editor")
    Q_PROPERTY(TypedValues *base READ base CONSTANT)
    Q_PROPERTY(bool hasFaultyPack READ hasFaultyPack NOTIFY changed)
    Q_PROPERTY(QString packs READ packs NOTIFY changed) // "Kilogram ₹55.00, Bag"
    // Empty: a number says enough without it.
    Q_PROPERTY(QString unitOfFigures READ unitOfFigures NOTIFY changed)
public:
    explicit PackagingVariants(QObject *parent);

    void open(const ProductRecord &record);
    TypedValues *base() const { return rows().first(); }
    bool hasFaultyPack() const
    {
        return std::any_of(std::next(rows().begin()), rows().end(), std::mem_fn(&TypedValues::isFaulty));
    }
    QString packs() const;
    QString unitOfFigures() const;
    Q_INVOKABLE void addRow() { Q_EMIT wantsKeyboard(append({})); }
    // `mark`: "is_default_sale" or "is_default_purchase". Where no pack has it, a bill begins with the base
    // unit.
    Q_INVOKABLE void takeFirst(TypedValues *pack, const QString &mark, bool isFirst);

    QList<StockUnit> units() const; // as far as they are typed
    QList<StockUnit> unitsOver(const ProductRecord &present) const;
    QJsonObject form(const ProductRecord &present) const; // of an edit only what was changed

private:
    QList<QVariantMap> rowsOver(const ProductRecord &present) const;
    QVariantMap faultsOf(const TypedValues &row) const override;
    QString nameKey() const override { return QStringLiteral("unit_id"); }
};

// The base unit first. A record that names none has one without an id, with its own prices.
QList<StockUnit> unitsOf(const StockListDatum &record);
