#include "restaurant/settling/pending_bills.h"
#include "core/translation_service.h"
#include "navigation/panel_navigation_provider.h"

using namespace Qt::StringLiterals;

static ListSource pendingBillsOf(int business)
{
    return {.label = u"SettlementPendingList Api"_s,
            .path = u"bills/pending-settlement"_s,
            .parameters = {{u"business_id"_s, business}},
            .rows = "data/bills",
            .pages = ListSource::OnDemand,
            .paging = "data"};
}

PendingBills::PendingBills() : LiveList(pendingBillsOf, WhenAsked) {}

QCoro::Task<bool> PendingBills::SettlementPendingList()
{
    return loadOrTell();
}

void PendingBills::loadMoreSettlements()
{
    if (state() == State::Failed && brokenOff())
        retry();
    else
        loadMore();
}

QString PendingBills::failureWords() const
{
    return qsTr("settlementsnotloaded");
}

void PendingBills::refreshIfShown()
{
    const QString page = u"SettleAmount"_s;
    const PanelPage *root = panelNavProvider->moduleRoot();
    if (panelNavProvider->holds(page) || (root && root->name() == page)) refresh();
}

void PendingBills::removeSettled(const QString &orderId)
{
    if (orderId.isEmpty()) return;
    changeHere([this, orderId] {
        model()->removeIf([&](const SettlementBill &bill) { return bill.orderId == orderId; });
    });
    Q_EMIT settled(orderId);
    if (hasMore()) refreshIfShown(); // the server's pages have shifted: the next one would skip a bill
}
