#pragma once
#include "bills/party_bills.h"
#include "core/provider.h"
#include <map>

class BillList;
inline constexpr Provider<BillList> billList;

// The bills of the selected business, of all types, the newest first. It follows what other tills save.
class BillList : public QUORVAN_LIST(BusinessList<InvoiceBill, &InvoiceBill::id>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(BillList, billList)

    QCoro::Task<bool> getgetbilllist();

    // Always the same object for a party; 0 is the walk-in customer.
    Q_INVOKABLE PartyBills *ofParty(int party);

private:
    BillList();

    std::map<int, PartyBills> m_parties;
};
