#pragma once
#include "cart/draft/line_watch.h"

// A product of a draft, with the texts that its row shows.
class LineTexts : public LineWatch {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString price READ price NOTIFY lineChanged)
    Q_PROPERTY(QString amount READ amount NOTIFY lineChanged)
    Q_PROPERTY(bool showsUnit READ showsUnit NOTIFY lineChanged)
    Q_PROPERTY(QVariantList units READ units NOTIFY lineChanged) // {unitId, name, price}
    Q_PROPERTY(QString inStock READ inStock NOTIFY lineChanged)  // empty: it isn't counted
    Q_PROPERTY(bool isTaxed READ isTaxed NOTIFY lineChanged)
    Q_PROPERTY(QString gstPercent READ gstPercent NOTIFY lineChanged)
    Q_PROPERTY(LineBatch noBatch READ noBatch CONSTANT) // for a row that is about to go
public:
    using LineWatch::LineWatch;

    QString price() const;
    QString amount() const;
    bool showsUnit() const { return !line().isBatchLine() && (isPurchase() || line().record().namesUnit()); }
    QVariantList units() const;
    QString inStock() const;
    bool isTaxed() const { return line().record().gstPercent > 0 || line().record().cessPercent > 0; }
    QString gstPercent() const;
    Q_INVOKABLE static QString taxesOf(const DraftLine &line, const PartyListDatum &party);

    static LineBatch noBatch() { return {}; }
    static QString priceOf(const LineBatch &batch);
    Q_INVOKABLE int rowOf(int batchId) const;                    // among those on the bill; 0: it isn't there
    Q_INVOKABLE QString takenOf(const LineBatch &batch) const;   // how many, at what price
    Q_INVOKABLE static QString expiryOf(const LineBatch &batch); // empty: it has none
    Q_INVOKABLE bool hasMoreOf(const LineBatch &batch) const
    {
        return batch.selectedQty < line().mostOf(batch);
    }
};
