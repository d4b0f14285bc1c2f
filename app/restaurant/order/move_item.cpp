#include "restaurant/order/move_item.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "restaurant/order/guest_orders.h"
#include "restaurant/restaurant_provider.h"

using namespace Qt::StringLiterals;

QString MoveItem::summary() const
{
    const QString guest = restaurantProvider->guest(m_guestId).value_or(TableGuest()).title();
    return qsTr("movesummary", {{"dish", line().name()}, {"guest", guest}, {"count", line().qty}});
}

QVariantList MoveItem::targets() const
{
    QVariantList others;
    if (const RestrotableDatum *table = restaurantProvider->tableList()->tableOf(m_guestId))
        for (const TableGuest &guest : table->guests)
            if (guest.id != m_guestId)
                others += QVariantMap{{u"guestId"_s, guest.id}, {u"label"_s, guest.title()}};
    return others;
}

void MoveItem::move(int toGuest, const QString &quantity)
{
    const int portions = quantity.trimmed().toInt();
    if (portions < 1 || portions > line().qty) return messages->replaceSnackBar(qsTr("moveinvalidquantity"));
    if (!restaurantProvider->guest(toGuest)) return messages->replaceSnackBar(qsTr("movenotarget"));
    if (guestOrders->move(m_guestId, toGuest, m_dish, portions)) ThisPage::close(this);
}
