#pragma once
#include "business/home_provider.h"
#include "core/lists/row_list.h"

class BillDraft;

// Packing, delivery and the like. Its taxes come on top of its amount.
struct AdditionalChargeItem {
    Q_GADGET
    Q_PROPERTY(int chargeId MEMBER chargeId CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QString amountText MEMBER amountText CONSTANT)
    Q_PROPERTY(GstSlab gstSlab MEMBER gstSlab CONSTANT)
    Q_PROPERTY(double amount READ amount CONSTANT)
    Q_PROPERTY(double gstAmount READ gstAmount CONSTANT)
    Q_PROPERTY(double total READ total CONSTANT)
    Q_PROPERTY(QString amountWithGst READ amountWithGst CONSTANT) // beside its amount; without the cess
public:
    int chargeId = 0;
    QString name; // these two as typed
    QString amountText;
    GstSlab gstSlab; // without a slab an empty one, of 0 %

    double amount() const;
    double gstPercent() const { return gstSlab.gstPercent; }
    double cessPercent() const { return gstSlab.cessPercent; }
    double gstAmount() const { return taxOf(gstPercent()); } // both as they will be stored
    double cessAmount() const { return taxOf(cessPercent()); }
    double total() const { return amount() + gstAmount() + cessAmount(); }
    QString amountWithGst() const;

    bool operator==(const AdditionalChargeItem &) const = default;

private:
    double taxOf(double percent) const;
};

// The extra charges of a draft, in the order in which they were added.
class AdditionalCharges : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(RowListModel *model READ model CONSTANT)
    Q_PROPERTY(double total READ total NOTIFY changed)
public:
    explicit AdditionalCharges(BillDraft *draft);

    RowListModel *model() { return &m_charges; }
    const QList<AdditionalChargeItem> &rows() const { return m_charges.rows(); }
    double total() const;
    bool requireNames(); // false: one has an amount and no name, and its section opens there

    Q_INVOKABLE int add(const QString &name = {},
                        const QString &amountText = {}); // its id; 0: it was refused
    Q_INVOKABLE void setName(int chargeId, const QString &name);
    Q_INVOKABLE void setAmountText(int chargeId, const QString &amountText);
    Q_INVOKABLE void setGstSlab(int chargeId, const GstSlab &slab);
    Q_INVOKABLE void remove(int chargeId);

Q_SIGNALS:
    void changed();
    void nameMissing(int row);

private:
    void change(int chargeId, const std::function<void(AdditionalChargeItem &)> &edit);

    BillDraft *const m_draft;
    RowList<AdditionalChargeItem, &AdditionalChargeItem::chargeId> m_charges{this};
    int m_lastId = 0;
};
