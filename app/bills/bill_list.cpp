#include "bills/bill_list.h"
#include "bills/bills_source.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"

using namespace Qt::StringLiterals;

BillList::BillList() : BusinessList([](int business) { return billsOf(business); })
{
    // What other tills told while the connection was lost is lost too. The first one reloads nothing.
    const int joinedIn = liveChannel->isConnected() ? Session::number() : -1;
    connect(&appContainer.read(liveChannel), &ChatUserListProvider::joined, this,
            [this, session = joinedIn]() mutable {
                const bool isBack = std::exchange(session, Session::number()) == Session::number();
                if (isBack && state() != State::NotLoaded) refresh();
            });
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
