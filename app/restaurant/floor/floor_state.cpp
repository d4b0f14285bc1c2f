#include "restaurant/floor/floor_state.h"
#include "core/storage/pref_utils.h"
#include "navigation/panel_navigation_provider.h"
#include "restaurant/floor/floor_questions.h"
#include "restaurant/floor/remove_guest.h"
#include "restaurant/restaurant_provider.h"

using namespace Qt::StringLiterals;

static const QString orderPaneName = u"RestroTakeOrder"_s;

// There is never more than one, however many floors are open.
static PanelPage *orderPane()
{
    for (PanelPage *page : panelNavProvider->stack())
        if (page->name() == orderPaneName) return page;
    return nullptr;
}

FloorState::FloorState(QObject *parent) : QObject(parent), m_isGridView(PrefUtils::getIsGridView())
{
    connect(restaurantProvider->tableList(), &TableList::changed, this, &FloorState::look);
    connect(restaurantProvider->kitchenDisplay(), &KitchenDisplay::changed, this, &FloorState::look);
    connect(&appContainer.read(panelNavProvider), &PageStack::changed, this,
            &FloorState::selectedGuestIdChanged);
    connect(this, &FloorState::tableFilterChanged, this, &FloorState::look);
    connect(this, &FloorState::miniTabChanged, this, &FloorState::look);
    connect(this, &FloorState::isGridViewChanged, this, [this] { PrefUtils::setIsGridView(m_isGridView); });
    m_moreCards.setSingleShot(true);
    m_moreCards.setInterval(10);
    connect(&m_moreCards, &QTimer::timeout, this, &FloorState::look);
    look();
}

// In a large house the cards in sight come first and the others little by little, so that nobody waits for
// them. False: some are missing.
template <typename Cards, typename Rows>
static bool fill(Cards &cards, const Rows &rows)
{
    const qsizetype room = std::max(24, cards.count() + 8);
    cards.replaceRows(rows.first(std::min(rows.size(), room)));
    return cards.count() == rows.size();
}

void FloorState::look()
{
    QList<TableGroup> shown;
    QList<RunningOrder> orders;
    for (const TableGroup &group : groupsOf(restaurantProvider->tableList()->rows())) {
        if (group.passes(m_tableFilter)) shown.append(group);
        for (const RestrotableDatum &table : group.members)
            for (const TableGuest &guest : table.guests)
                if (!restaurantProvider->guest(guest.id).value_or(guest).lines().isEmpty())
                    orders.append({guest.id, u"%1 • %2"_s.arg(group.mergedDisplayName(), guest.title())});
    }
    const bool isWhole = m_miniTab == u"running" ? fill(m_orders, orders) : fill(m_groups, shown);
    if (!isWhole) m_moreCards.start();
}

void FloorState::switchMiniTab(const QString &miniTab)
{
    if (std::exchange(m_miniTab, miniTab) == miniTab) return;
    Q_EMIT miniTabChanged();
    if (miniTab == u"running") restaurantProvider->kitchenDisplay()->refresh();
}

int FloorState::selectedGuestId() const
{
    return orderPane() ? orderPane()->properties().value(u"guestId"_s).toInt() : 0;
}

void FloorState::selectSubBill(int guestId)
{
    restaurantProvider->kitchenDisplay()->refresh();
    if (guestId == selectedGuestId() && orderPane() == panelNavProvider->current())
        orderPane()->openAgain();
    else
        openOrderPane(guestId);
}

void FloorState::openOrderPane(int guestId)
{
    PanelPage *earlier = orderPane();
    panelNavProvider->push(orderPaneName,
                           {{u"guestId"_s, guestId}, {u"floorState"_s, QVariant::fromValue(this)}});
    if (earlier) earlier->close(); // only now: a narrow bill beneath would lay the tables out anew
}

QCoro::Task<void> FloorState::seat(int tableId)
{
    const QPointer self = this;
    const int guestId = co_await askToAddGuest(tableId);
    if (self && guestId) selectSubBill(guestId);
}

void FloorState::removeGuest(int guestId)
{
    askToRemoveGuest(guestId);
}

void FloorState::mergeTables(int tableId)
{
    askToMerge(tableId);
}

void FloorState::unmergeTable(int tableId)
{
    askToUnmerge(tableId);
}
