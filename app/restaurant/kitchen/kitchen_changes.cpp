#include "restaurant/kitchen/kitchen_changes.h"
#include "business/pos_updates.h"
#include "core/translation_service.h"
#include "restaurant/restaurant_provider.h"

using namespace Qt::StringLiterals;

QCoro::Task<ChangeOutcome> UpdateKitchenItemStatus(QList<int> lineIds, KitchenStatus status)
{
    lineIds.removeIf([](int id) { return id < 0; });
    if (lineIds.isEmpty()) co_return ChangeOutcome();

    const auto move = [=](const QJsonObject &) {
        restaurantProvider->kitchenDisplay()->UpdateKitchenItemStatusLocal(lineIds, status);
    };
    co_return co_await changeBusiness(
        {.label = u"UpdateKitchenItemStatus Api"_s,
         .method = HttpMethod::put,
         .path = u"pos/kot/status"_s,
         .body = {{u"item_ids"_s, reading::written(lineIds)}, {u"status"_s, codeOf(status)}},
         .failure = qsTr("kitchenstatusnotchanged"),
         .blocks = false,
         .announce = [](int business, const ChangeOutcome &) { PosUpdates::sendKitchenStatus(business); },
         .apply = move,
         .reload = refreshRestaurant});
}
