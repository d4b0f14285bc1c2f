#include "restaurant/kitchen/kitchen_lane_state.h"
#include "business/common_provider.h"
#include "restaurant/kitchen/cancelling.h"
#include "restaurant/kitchen/kitchen_changes.h"
#include "restaurant/restaurant_provider.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

static QList<KitchenCard> cardsOf(const KitchenDisplayTable &table, KitchenStatus status,
                                  const QSet<int> &moving)
{
    QMap<int, KitchenCard> byTicket;
    for (const KitchenDisplayItem &line : table.guest->lines()) {
        if (!line.isForKitchen() || line.kitchenStatus != status) continue;
        KitchenCard &card = byTicket[line.kotBatchId];
        card.key = u"%1/%2"_s.arg(table.guest->id).arg(line.kotBatchId);
        card.title = u"%1 • %2"_s.arg(table.title(), table.guest->title());
        card.note = line.kotBatchDescription;
        card.sentAt = line.createdAt;
        card.ticket = line.kotBatchId;
        card.lines.append(
            QVariantMap{{u"lineId"_s, line.id},
                        {u"text"_s, line.text()},
                        {u"note"_s, line.description == card.note ? QString() : line.description},
                        {u"isMovable"_s, !line.isLocal() && !moving.contains(line.id)}});
    }
    return byTicket.values();
}

// A ticket that was only heard of is the newest, whatever this device's clock says.
static auto age(const KitchenCard &card)
{
    const bool isDated = card.sentAt.isValid() && card.lines.first().toMap().value(u"lineId"_s).toInt() >= 0;
    return std::pair(isDated ? card.sentAt.toMSecsSinceEpoch() : std::numeric_limits<qint64>::max(),
                     card.ticket);
}

KitchenLaneState::KitchenLaneState(QObject *parent) : QObject(parent)
{
    connect(restaurantProvider->kitchenDisplay(), &KitchenDisplay::changed, this, &KitchenLaneState::look);
    // The stock names the units.
    connect(&appContainer.read(stock), &ListLoader::stateChanged, this, &KitchenLaneState::look);
    connect(this, &KitchenLaneState::statusChanged, this, &KitchenLaneState::look);
    tillSettings->posSettings()->loadOnce(); // where they are known, no cancelling goes by the defaults
    look();
}

void KitchenLaneState::look()
{
    QList<KitchenCard> cards;
    for (const KitchenDisplayDatum &session : restaurantProvider->kitchenDisplay()->rows())
        for (const KitchenDisplayTable &table : session.tables)
            if (table.guest) cards += cardsOf(table, m_status, m_moving);
    std::ranges::stable_sort(cards, {}, age);
    m_cards.replaceRows(cards);
}

QCoro::Task<void> KitchenLaneState::move(QList<int> lineIds, KitchenStatus status)
{
    const QPointer self = this;
    const QSet<int> lines(lineIds.cbegin(), lineIds.cend());
    m_moving += lines;
    look();
    co_await UpdateKitchenItemStatus(lineIds, status);
    if (!self) co_return;
    m_moving -= lines;
    look();
}

QCoro::Task<void> KitchenLaneState::askAndCancel(int lineId, QString text)
{
    const QPointer self = this;
    if (co_await askToCancel(text) && self) co_await move({lineId}, KitchenStatus::Cancelled);
}
