#include "restaurant/settling/unserved_dishes.h"
#include "core/translation_service.h"
#include "restaurant/restaurant_provider.h"

using namespace Qt::StringLiterals;

QString withUnservedDishes(const QString &question, const GuestTest &payer)
{
    bool marksDishes = false;
    double unserved = 0;
    for (const KitchenDisplayDatum &session : restaurantProvider->kitchenDisplay()->rows()) {
        for (const KitchenDisplayTable &table : session.tables) {
            const bool pays = table.guest && payer(*table.guest);
            for (const KitchenDisplayItem &line : table.guest.value_or(TableGuest()).lines()) {
                if (!line.isForKitchen() || line.isCancelled()) continue;
                marksDishes |= line.kitchenStatus > KitchenStatus::Pending;
                if (pays && line.kitchenStatus < KitchenStatus::Served) unserved += line.qty;
            }
        }
    }
    if (!marksDishes || unserved <= 0) return question;
    return question + u'\n' +
           (unserved == 1 ? qsTr("onedishunserved") : qsTr("dishesunserved", {{"count", unserved}}));
}
