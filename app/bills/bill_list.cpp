#include "bills/bill_list.h"
#include "bills/bills_source.h"
#include "business/missed_updates.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

BillList::BillList() : BusinessList([](int business) { return billsOf(business); })
{
    catchUpWithMissedUpdates(this);
}

QCoro::Task<bool> BillList::getgetbilllist()
{
    if (!selectedBusiness()) utils::showWarning(qsTr(u"nobusinessselected"_s));
    return load();
}

void BillList::followSave(int billId)
{
    m_newestSavedHere = std::max(m_newestSavedHere, billId);
    refresh();
    Q_EMIT savedHere();
}

std::optional<int> BillList::newestId() const
{
    if (!wasLoaded()) return std::nullopt;
    int newest = m_newestSavedHere;
    for (const InvoiceBill &bill : rows())
        newest = std::max(newest, bill.id);
    return newest;
}

QCoro::Task<NewerBills> billsAfter(int billId, int business)
{
    const ListSource source = billsOf(business);
    const auto isNewer = [billId](const InvoiceBill &bill) { return bill.id > billId; };
    QList<InvoiceBill> newer;
    ListPages pages;
    for (int page = 1;; ++page) {
        const Reply reply = co_await source.ask(page);
        const ListPage found = pages.take(source, page, reply);
        if (!found.entries) co_return NewerBills{.isReached = !reply.message().isEmpty()};
        const auto bills = reading::value<QList<InvoiceBill>>(*found.entries);
        std::ranges::copy_if(bills, std::back_inserter(newer), isNewer);
        if (!found.hasNext || (!bills.isEmpty() && !isNewer(bills.last()))) co_return NewerBills{true, newer};
    }
}

void BillList::clear()
{
    m_newestSavedHere = 0;
    BusinessList::clear();
}

PartyBills *BillList::ofParty(int party)
{
    PartyBills *bills = &m_parties.try_emplace(party, party).first->second;
    QQmlEngine::setObjectOwnership(bills, QQmlEngine::CppOwnership);
    return bills;
}
