#include "payments/account/party_account.h"
#include "bills/bill_list.h"

using enum BillType;

PartyAccount::PartyAccount(int party) : m_party(party), m_ledger(party), m_history(party) {}

PartyBills *PartyAccount::bills() const
{
    return billList->ofParty(m_party);
}

void PartyAccount::refresh()
{
    m_isOutdated = false;
    refresh({Sale, SaleReturn, Purchase, PurchaseReturn});
}

void PartyAccount::refresh(const QList<BillType> &billTypes)
{
    // One request carries at most the bills of one side and their returns.
    const auto refreshSide = [&](PartyBills::Side side, BillType bill, BillType itsReturn) {
        constexpr bool isRefresh = true;
        const bool hasBills = billTypes.contains(bill), hasReturns = billTypes.contains(itsReturn);
        if (hasBills && hasReturns)
            bills()->getgetbilllist(side, isRefresh);
        else if (hasBills || hasReturns)
            bills()->getgetbilllist(hasBills ? bill : itsReturn, isRefresh);
    };
    refreshSide(PartyBills::Selling, Sale, SaleReturn);
    refreshSide(PartyBills::Buying, Purchase, PurchaseReturn);
    getLedger();
    getpaymentlist();
}

void PartyAccount::follow(const QList<BillType> &billTypes)
{
    if (m_seenOn)
        refresh(billTypes);
    else
        m_isOutdated = true;
}

void PartyAccount::setSeen(const QObject *page, bool isSeen)
{
    if (isSeen)
        m_seenOn = page;
    else if (m_seenOn == page)
        m_seenOn = nullptr;
    if (m_seenOn && m_isOutdated) refresh();
}
