#pragma once
#include "bills/party_bills.h"
#include "core/provider.h"
#include <map>

class BillList;
inline constexpr Provider<BillList> billList;

// The bills of the selected business, of all types, the newest first, as far back as somebody has scrolled.
// It follows what other tills save.
class BillList : public QUORVAN_LIST(BusinessList<InvoiceBill, &InvoiceBill::id>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(BillList, billList)

    QCoro::Task<bool> getgetbilllist();

    void followSave(int billId); // this till has saved it
    // Of the rows, and of this till's bills that are still to come; 0: there is none. Nothing: the list was
    // never loaded.
    std::optional<int> newestId() const;
    void clear() override;

    // Always the same object for a party; 0 is the walk-in customer.
    PartyBills *ofParty(int party);

Q_SIGNALS:
    void savedHere();

private:
    BillList();

    std::map<int, PartyBills> m_parties;
    int m_newestSavedHere = 0;
};

// The business's bills that are newer than this one, however many pages of its list they fill.
struct NewerBills {
    bool isReached = false;                  // the server has answered, be it with a refusal
    std::optional<QList<InvoiceBill>> bills; // nothing: the list can't be read
};
QCoro::Task<NewerBills> billsAfter(int billId, int business);
