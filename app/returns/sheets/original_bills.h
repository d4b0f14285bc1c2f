#pragma once
#include "bills/bill_head.h"
#include "business/business_list.h"
#include "core/lists/row_search.h"

// A sale as the bill picker shows it.
struct OriginalBill : BillHead, Record<OriginalBill> {
    Q_GADGET
    Q_PROPERTY(QString key READ key CONSTANT)
    Q_PROPERTY(QString label READ label CONSTANT)
    Q_PROPERTY(QString amount READ amount CONSTANT)
public:
    std::optional<int> returnStatus; // none: nothing of it has been returned

    static QString keyOf(const BillHead &bill); // by which it is fetched
    static QString labelOf(const BillHead &bill);
    QString key() const { return keyOf(*this); }
    QString label() const { return labelOf(*this); }
    QString amount() const;

    void fields(Fields &json);
    bool operator==(const OriginalBill &) const = default;
};

// The sales of one party that can still be returned, and whoever's number is typed. Each picker loads its
// own, so that a bill is gone that was returned at another till. It also knows the returned ones, to say so
// when one is looked for.
class OriginalBills : public QUORVAN_LIST(BusinessList<OriginalBill, &OriginalBill::id>) {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int partyId MEMBER partyId) // 0: the cash sales
    Q_PROPERTY(RowSearch *found READ found CONSTANT)
    // "SKS-449", if that is the number that is looked for. Empty: it is none of a returned bill.
    Q_PROPERTY(QString returnedNumber READ returnedNumber NOTIFY returnedNumberChanged)
public:
    OriginalBills();

    RowSearch *found() { return &m_found; }
    QString returnedNumber() const;
    Q_INVOKABLE int meantRow() const; // of the one found bill whose number is typed; else -1

    int partyId = 0;

Q_SIGNALS:
    void returnedNumberChanged();

private:
    bool keeps(const OriginalBill &bill) const override;
    bool offers(const OriginalBill &bill) const;
    bool isLookedFor(const OriginalBill &bill) const;
    QStringList searchTextsOf(int row);

    SearchTexts m_texts{model(), [this](int row) { return searchTextsOf(row); }};
    RowSearch m_found{this};
};
