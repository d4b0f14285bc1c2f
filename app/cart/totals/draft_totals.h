#pragma once
#include "cart/draft/bill_draft.h"
#include "cart/save/bill_terms.h"
#include "cart/totals/bill_totals.h"

// The amounts typed below a draft's lines, and the totals that follow: the screen and the save both read
// them here. Like the draft it takes no change during the save.
class DraftTotals : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The editor's state makes it.")
    Q_PROPERTY(QString discountPercent READ discountPercent WRITE setDiscountPercent NOTIFY changed)
    Q_PROPERTY(QString discountAmount READ discountAmount WRITE setDiscountAmount NOTIFY changed)
    Q_PROPERTY(bool roundOffEnabled READ roundOffEnabled WRITE setRoundOffEnabled NOTIFY changed)
    Q_PROPERTY(bool roundOffAdd READ roundOffAdd WRITE setRoundOffAdd NOTIFY changed)
    Q_PROPERTY(QString roundOff READ roundOff WRITE setRoundOff NOTIFY changed)
    Q_PROPERTY(bool receivedEnabled READ receivedEnabled WRITE setReceivedEnabled NOTIFY changed)
    Q_PROPERTY(QString received READ received WRITE setReceived NOTIFY changed)
    Q_PROPERTY(bool isPaidInFull READ isPaidInFull WRITE setPaidInFull NOTIFY changed)

    Q_PROPERTY(QString itemSubtotal READ itemSubtotal NOTIFY changed)
    Q_PROPERTY(QString charges READ charges NOTIFY changed) // these two are empty when there is none
    Q_PROPERTY(QString discount READ discount NOTIFY changed)
    Q_PROPERTY(QString grandTotal READ grandTotal NOTIFY changed)
    Q_PROPERTY(QString afterDiscount READ afterDiscount NOTIFY changed)
    Q_PROPERTY(QString finalTotal READ finalTotal NOTIFY changed)
    Q_PROPERTY(QString balance READ balance NOTIFY changed)
    Q_PROPERTY(QString change READ change NOTIFY changed) // to give back; empty: none
public:
    explicit DraftTotals(BillDraft *draft, const TotalsRules &rules = {});

    void setRules(const TotalsRules &rules);
    void setGoods(double goods); // for a bill whose goods are not the draft's lines
    const TypedAmounts &typed() const { return m_typed; }
    const BillTotals &figures() const { return m_figures; }
    BillTerms terms() const; // with the amounts filled in

    QString discountPercent() const;
    QString discountAmount() const;
    bool roundOffEnabled() const { return m_typed.roundOffEnabled; }
    bool roundOffAdd() const { return m_typed.roundOffAdd; }
    QString roundOff() const { return m_typed.roundOff; }
    bool receivedEnabled() const { return m_typed.receivedEnabled; }
    QString received() const { return m_typed.received; }
    bool isPaidInFull() const { return m_figures.isPaidInFull; }

    void setDiscountPercent(const QString &text) { setDiscount(text, true); }
    void setDiscountAmount(const QString &text) { setDiscount(text, false); }
    void setRoundOffEnabled(bool enabled) { set(&TypedAmounts::roundOffEnabled, enabled); }
    void setRoundOffAdd(bool add) { set(&TypedAmounts::roundOffAdd, add); }
    void setRoundOff(const QString &text) { set(&TypedAmounts::roundOff, text); }
    void setReceivedEnabled(bool enabled) { set(&TypedAmounts::receivedEnabled, enabled); }
    void setReceived(const QString &text) { set(&TypedAmounts::received, text); }
    void setPaidInFull(bool isPaid); // in place of what was typed as received, for as long as the rules stay

    QString itemSubtotal() const;
    QString charges() const;
    QString discount() const;
    QString grandTotal() const;
    QString afterDiscount() const;
    QString finalTotal() const;
    QString balance() const;
    QString change() const;
    bool areSavable(); // false: one is a code, or a slip, and the user has been told

Q_SIGNALS:
    void changed();
    void discountCalled(bool isPercent); // it can't be saved so, and gets the keyboard
    void roundOffCalled();               // likewise

private:
    template <typename Value>
    void set(Value TypedAmounts::*field, const Value &value)
    {
        if (m_typed.*field == value || m_draft->locked()) return;
        m_typed.*field = value;
        reckon();
    }
    void setDiscount(const QString &text, bool isPercent);
    QString followingDiscount(double figure) const;
    void reckon();

    BillDraft *const m_draft;
    TotalsRules m_rules;
    std::optional<double> m_goods;
    TypedAmounts m_typed;
    BillTotals m_figures;
};
