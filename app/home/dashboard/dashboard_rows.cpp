/*
 * Builds the dashboard as one flat list: the quick actions, then the dues, then the bills. Changes
 * in the lists, the window or the chosen business lead to arrange(), which builds all rows again
 * and hands them to the model. Changes of the lists and the window go through a zero timer that
 * gathers them, while a change of business is handled at once.
 */
#include "home/dashboard/dashboard_rows.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "core/formats/money.h"
#include "core/storage/pref_utils.h"
#include "navigation/responsive.h"

using namespace Qt::StringLiterals;
using Rows = QList<DashboardRowData>;

static constexpr int billsOfNarrowWindow = 3;

QVariant DashboardRowData::shown() const
{
    if (const auto *bill = std::get_if<InvoiceBill>(&record)) return QVariant::fromValue(bill->card());
    const auto *party = std::get_if<DuePartyListDatum>(&record);
    // Headings, states and the actions hold no record, so there is nothing to show for them.
    if (!party) return {};
    return QVariantMap{{u"party"_s, QVariant::fromValue(*party)},
                       {u"name"_s, party->partyName},
                       {u"contactNumber"_s, party->contactNumber},
                       {u"amount"_s, Money::text(party->totalDue.value_or(Money::unknown))}};
}

static DashboardRowData row(DashboardRows::Kind kind, int id = 0)
{
    // The kind fills the upper 32 bits and the id the lower, so a party and a bill with the same
    // id keep different keys: a due (3) with id 7 gets 12884901895. The id goes through quint32
    // because a negative one would otherwise overwrite the kind.
    return {.key = qint64(kind) << 32 | quint32(id), .kind = kind};
}

static DashboardRowData rowOf(DashboardRows::Kind kind, const auto &record)
{
    DashboardRowData made = row(kind, record.id);
    made.record = record;
    return made;
}

// Its rows are not all there is to say: they are still to come, or could not be read.
static bool isInDoubt(const ListLoader &list)
{
    return !list.wasLoaded() || list.lastFailed();
}

static Rows dueRows()
{
    Rows rows;
    if (PrefUtils::isStaffDevice()) return rows;
    const DuePartyList &dues = appContainer.read(duePartyList);
    // Rows from an earlier answer stay below the state row when a refresh fails. With a list that
    // was read and is empty, the heading is left out too.
    if (isInDoubt(dues)) rows += row(DashboardRows::DuesState);
    for (const DuePartyListDatum &party : dues.rows())
        rows += rowOf(DashboardRows::Due, party);
    if (!rows.isEmpty()) rows.prepend(row(DashboardRows::DuesHeading));
    return rows;
}

static Rows billRows()
{
    Rows rows;
    if (permittedEntries(PosEntry::Place::InvoiceCard, business->selectedBusiness()).isEmpty()) return rows;
    const BillList &bills = appContainer.read(billList);
    const bool hasNone = bills.rows().isEmpty();
    // While in doubt, both heading and state appear; a list known to be empty has the state alone,
    // and one with bills the heading alone.
    if (isInDoubt(bills) || !hasNone) rows += row(DashboardRows::BillsHeading);
    if (isInDoubt(bills) || hasNone) rows += row(DashboardRows::BillsState);
    // A length of -1 takes all the bills.
    for (const InvoiceBill &bill : bills.rows().mid(0, responsive->isMobile() ? billsOfNarrowWindow : -1))
        rows += rowOf(DashboardRows::Bill, bill);
    return rows;
}

DashboardRows::DashboardRows(QObject *parent) : QObject(parent)
{
    m_soon.setSingleShot(true);
    m_soon.callOnTimeout(this, &DashboardRows::arrange);
    follow(&appContainer.read(billList));
    if (!PrefUtils::isStaffDevice()) follow(&appContainer.read(duePartyList));
    // The width decides how many bills are listed, so the rows depend on it.
    connect(&appContainer.read(responsive), &Responsive::changed, this, [this] { m_soon.start(0); });
    // At once: not one frame shows the rows of the business before.
    connect(&appContainer.read(business), &AddBusinesProvider::selectedBusinessChanged, this,
            &DashboardRows::arrange);
    arrange();
}

void DashboardRows::follow(ListLoader *list)
{
    // Starting the timer again while it waits merges a burst of signals into one arrangement.
    const auto soon = [this] { m_soon.start(0); };
    connect(list, &ListLoader::stateChanged, this, soon);
    connect(list->model(), &RowListModel::countChanged, this, soon);
    connect(list->model(), &RowListModel::dataChanged, this, soon);
}

void DashboardRows::arrange()
{
    // A pass still waiting is covered by this one.
    m_soon.stop();
    m_rows.replaceRows(Rows{row(Actions)} + dueRows() + billRows());
    Q_EMIT arranged();
}

bool DashboardRows::showsAllBills() const
{
    // The actions row is always there, so a last row exists. It is a bill only if bills are
    // listed, as they come last.
    return !responsive->isMobile() && m_rows.at(m_rows.count() - 1).kind == Bill;
}

// Headings and states are passed over. The step must not be 0, or the search could stay on one row
// forever.
int DashboardRows::stopAfter(int row, int step) const
{
    for (int next = row + step; next >= 0 && next < m_rows.count(); next += step)
        if (const int kind = m_rows.at(next).kind; kind == Actions || kind == Due || kind == Bill)
            return next;
    return row;
}
