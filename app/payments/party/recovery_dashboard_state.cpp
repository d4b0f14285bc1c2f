#include "payments/party/recovery_dashboard_state.h"
#include "bills/bill_list.h"
#include "core/formats/money.h"
#include "parties/defaulters.h"
#include "payments/account/due_bills.h"
#include "payments/collect/payment_sheet.h"
#include "payments/payments.h"

using namespace Qt::StringLiterals;
using enum BillType;

static const QList<BillType> billTabs{Sale, SaleReturn, Purchase, PurchaseReturn}; // the history follows
static const QString unknown = u"—"_s;

PartyAccount *RecoveryDashboardState::account() const
{
    return payments->accountOf(m_party.id);
}

QList<ListLoader *> RecoveryDashboardState::lists() const
{
    QList<ListLoader *> all{account()->ledger(), account()->history()};
    for (BillType type : billTabs)
        all += account()->bills()->bucket(type);
    return all;
}

void RecoveryDashboardState::open()
{
    for (ListLoader *list : lists())
        connect(list, &ListLoader::stateChanged, this, &RecoveryDashboardState::figuresChanged);
    connect(account()->ledger(), &ListLoader::stateChanged, this, &RecoveryDashboardState::followDues);
    defaulters->check_defaltor_status(m_party.contactNumber);
    connect(billList.operator->(), &BillList::savedHere, this, [this] { account()->follow(billTabs); });
    connect(duePartyList.operator->(), &ListLoader::answered, this,
            &RecoveryDashboardState::followOtherTills);
    m_totalDue = totalDue();
    account()->refresh();

    const auto followSight = [this] { account()->setSeen(this, m_isSeen); };
    // Not for the moment between two pages, such as an editor and its saved bill.
    connect(this, &RecoveryDashboardState::isSeenChanged, this, followSight, Qt::QueuedConnection);
    connect(this, &QObject::destroyed, account(),
            [this, account = account()] { account->setSeen(this, false); });
    followSight();
}

double RecoveryDashboardState::totalDue() const
{
    const DuePartyListDatum *party = duePartyList->find(m_party.id);
    return party ? party->totalDue.value_or(0) : 0;
}

// The due list is read again with each bill and payment of theirs. The party's own lists only if these are
// his.
void RecoveryDashboardState::followOtherTills()
{
    const double before = std::exchange(m_totalDue, totalDue());
    if (before != m_totalDue && !account()->ledger()->loading()) account()->follow(billTabs);
}

void RecoveryDashboardState::select(int tab)
{
    m_followsDues = false;
    turnTo(tab);
}

void RecoveryDashboardState::turnTo(int tab)
{
    if (std::exchange(m_selectedIndex, tab) == tab) return;
    Q_EMIT selectedIndexChanged();
    Q_EMIT figuresChanged();
}

void RecoveryDashboardState::followDues()
{
    const Ledger *ledger = account()->ledger();
    if (!m_followsDues || !ledger->count()) return;
    m_followsDues = ledger->loading(); // those of the last visit may have changed
    turnTo(dueTab());
}

int RecoveryDashboardState::dueTab() const
{
    const LedgerSummary sums = account()->ledger()->data();
    const auto due = std::ranges::find_if(billTabs, [&](BillType type) { return sums.of(type).due > 0; });
    return due == billTabs.end() ? 0 : int(due - billTabs.begin());
}

QString RecoveryDashboardState::ifKnown(const QString &figure) const
{
    return account()->ledger()->count() ? figure : unknown;
}

QVariantList RecoveryDashboardState::sums() const
{
    const LedgerSummary ledger = account()->ledger()->data();
    QVariantList texts;
    for (BillType type : billTabs) {
        const LedgerSummary::Sums &sums = ledger.of(type);
        texts.append(QVariantMap{{u"amount"_s, ifKnown(Money::text(sums.amount))},
                                 {u"due"_s, ifKnown(Money::text(sums.due))},
                                 {u"isOwedByShop"_s, isOwedByShop(type)},
                                 {u"count"_s, ifKnown(QString::number(sums.count))}});
    }
    return texts;
}

// What the party owes and what it is owed are added, as in the server's list of dues.
QString RecoveryDashboardState::netDue() const
{
    const LedgerSummary ledger = account()->ledger()->data();
    return ifKnown(Money::text((ledger.sale.due - ledger.saleReturn.due) +
                               (ledger.purchase.due - ledger.purchaseReturn.due)));
}

// No bill is given a later day to pay, so each one that is due is overdue.
QString RecoveryDashboardState::overdueCount() const
{
    const BillsOfTypes bills{account()->bills(), {Sale, Purchase}};
    return bills.known() && !bills.failed() ? QString::number(dueInvoices(bills.rows()).size()) : unknown;
}

bool RecoveryDashboardState::loading() const
{
    return std::ranges::any_of(lists(), &ListLoader::loading);
}

// One payment goes one way. On the history, which belongs to all bills, it is for those that are due first.
BillType RecoveryDashboardState::typeOfTab() const
{
    return billTabs[m_selectedIndex < billTabs.size() ? m_selectedIndex : dueTab()];
}

bool RecoveryDashboardState::paysOut() const
{
    return isOwedByShop(typeOfTab());
}

void RecoveryDashboardState::collect()
{
    showSheet({});
}

void RecoveryDashboardState::pay(int billId)
{
    const QList<InvoiceBill> bills = account()->bills()->bucket(typeOfTab())->rows();
    const auto bill = std::ranges::find(bills, billId, &InvoiceBill::id);
    if (bill != bills.end() && bill->partyCard().canBePaid) showSheet(*bill);
}

void RecoveryDashboardState::showSheet(const InvoiceBill &lockedInvoice)
{
    m_followsDues = false;
    showPaymentSheet(m_party.id, typeOfTab(), lockedInvoice);
}
