#pragma once
#include "business/business_list.h"
#include "core/provider.h"

// A party with bills that are not fully paid.
struct DuePartyListDatum : Record<DuePartyListDatum> {
    Q_GADGET
    QML_VALUE_TYPE(duePartyListDatum)
    Q_PROPERTY(int partyId MEMBER id CONSTANT)
    Q_PROPERTY(QString partyName MEMBER partyName CONSTANT)
    Q_PROPERTY(QString contactNumber MEMBER contactNumber CONSTANT)
public:
    int id = 0;
    QString partyName;
    QString contactNumber;
    int partyType = 0;
    QString city;
    QString state;
    int bussinessId = 0;
    std::optional<double> totalDue; // of his open sales and purchases together; who owes whom says his ledger
    int pendingBillsCount = 0;

    void fields(Fields &json);
    bool operator==(const DuePartyListDatum &) const = default;
};

class DuePartyList;
inline constexpr Provider<DuePartyList> duePartyList;

// Those of the selected business. Whoever saves a bill or a payment loads them again, here and on the
// other tills.
class DuePartyList : public QUORVAN_LIST(BusinessList<DuePartyListDatum, &DuePartyListDatum::id>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(DuePartyList, duePartyList)

    QCoro::Task<bool> getduepartylist() { return load(); }

private:
    DuePartyList();
};
