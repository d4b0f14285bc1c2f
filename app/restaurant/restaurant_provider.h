#pragma once
#include "core/provider.h"
#include "restaurant/floor/table_list.h"
#include "restaurant/kitchen/kitchen_display.h"
#include "restaurant/order/order_line.h"
#include "restaurant/settling/pending_bills.h"

class RestaurantProvider;
inline constexpr Provider<RestaurantProvider> restaurantProvider;

// The lists of the selected restaurant, and what concerns several of them.
class RestaurantProvider : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(TableList *tableList READ tableList CONSTANT)
    Q_PROPERTY(KitchenDisplay *kitchenDisplay READ kitchenDisplay CONSTANT)
    Q_PROPERTY(PendingBills *pendingBills READ pendingBills CONSTANT)
public:
    QUORVAN_PROVIDED(RestaurantProvider, restaurantProvider)

    TableList *tableList() { return &m_tableList; }
    KitchenDisplay *kitchenDisplay() { return &m_kitchenDisplay; }
    PendingBills *pendingBills() { return &m_pendingBills; }

    // A guest of the floor, with his bill as the kitchen display has it: that hears of new lines first. A
    // ticket in doubt is not on it.
    std::optional<TableGuest> guest(int guestId) const;
    QString nameOf(int guestId) const; // "Table 1 • Anil"; empty: he is not on the floor

    Q_INVOKABLE void refresh();  // tables and kitchen display, without a word of failure
    QCoro::Task<bool> readAll(); // both, before something final; false: one has not come in 20 s

    // Before a ticket is sent: those on the guest's bill are others, heard of or not.
    void countTickets(const TableGuest &guest) { m_sentTickets.countAsHeard(guest); }

    // What the server has done already.
    // The lines of a ticket, as they were sent. False: the kitchen display has to be read for them.
    bool AddSentItemsLocal(int guestId, const QJsonArray &lines);
    void markGuestSettled(int guestId);
    void remove_table_guest(const QString &orderId); // his bill also leaves the pending ones

private:
    RestaurantProvider();
    void removeGuests(const GuestTest &leaves);
    void readAnew();
    void readNewUnits();
    template <typename List>
    void countFirstTickets(List *list);

    TableList m_tableList;
    KitchenDisplay m_kitchenDisplay;
    PendingBills m_pendingBills;
    SentTickets m_sentTickets;
    QSet<DishKey> m_unitsAskedFor;
};

inline void refreshRestaurant()
{
    restaurantProvider->refresh();
}
