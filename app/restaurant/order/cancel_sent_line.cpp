#include "restaurant/order/cancel_sent_line.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "restaurant/kitchen/cancelling.h"
#include "restaurant/kitchen/kitchen_changes.h"
#include "restaurant/restaurant_provider.h"
#include "stock/finding/found.h"

using namespace Qt::StringLiterals;

QCoro::Task<void> cancelSentLine(int guestId, int lineId)
{
    const QList<KitchenDisplayItem> lines = restaurantProvider->guest(guestId).value_or(TableGuest()).lines();
    const KitchenDisplayItem *line = found(lines, &KitchenDisplayItem::id, lineId);
    if (!line) co_return;
    QStringList item{u"%1, %2"_s.arg(line->text(), line->totalText()), restaurantProvider->nameOf(guestId)};
    if (line->mayBeCooking()) item += qsTr("ordertellkitchen");
    if (!co_await askToCancel(item.join(u'\n'))) co_return;
    const Loading loading = dialogs::showLoading();
    co_await UpdateKitchenItemStatus({lineId}, KitchenStatus::Cancelled);
}
