#include "bills/bill_list.h"
#include "bills/bills_source.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

BillList::BillList() : BusinessList([](int business) { return billsOf(business); }) {}

QCoro::Task<bool> BillList::getgetbilllist()
{
    if (!selectedBusiness()) utils::showWarning(qsTr(u"nobusinessselected"_s));
    return load();
}

PartyBills *BillList::ofParty(int party)
{
    PartyBills *bills = &m_parties.try_emplace(party, party).first->second;
    QQmlEngine::setObjectOwnership(bills, QQmlEngine::CppOwnership);
    return bills;
}
