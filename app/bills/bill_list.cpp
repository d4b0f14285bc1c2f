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
    m_savedHere.insert(billId);
    refresh();
    Q_EMIT savedHere();
}

std::optional<QSet<int>> BillList::knownIds() const
{
    if (!wasLoaded()) return std::nullopt;
    QSet<int> ids = m_savedHere;
    for (const InvoiceBill &bill : rows())
        ids.insert(bill.id);
    return ids;
}

void BillList::clear()
{
    m_savedHere.clear();
    BusinessList::clear();
}

PartyBills *BillList::ofParty(int party)
{
    PartyBills *bills = &m_parties.try_emplace(party, party).first->second;
    QQmlEngine::setObjectOwnership(bills, QQmlEngine::CppOwnership);
    return bills;
}
