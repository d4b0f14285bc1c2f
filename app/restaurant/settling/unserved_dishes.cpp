#include "restaurant/settling/unserved_dishes.h"
#include "core/translation_service.h"
#include "restaurant/restaurant_provider.h"

using namespace Qt::StringLiterals;

QString withUnservedDishes(const QString &question, const GuestTest &payer)
{
    bool marksDishes = false;
    double unserved = 0;
    for (const TableGuest &guest : restaurantProvider->kitchenDisplay()->guests()) {
        const bool pays = payer(guest);
        for (const KitchenDisplayItem &line : guest.lines()) {
            if (!line.isForKitchen() || line.isCancelled()) continue;
            marksDishes |= line.kitchenStatus > KitchenStatus::Pending;
            if (pays && line.kitchenStatus < KitchenStatus::Served) unserved += line.qty;
        }
    }
    if (!marksDishes || unserved <= 0) return question;
    return question + u'\n' +
           (unserved == 1 ? qsTr("onedishunserved") : qsTr("dishesunserved", {{"count", unserved}}));
}
