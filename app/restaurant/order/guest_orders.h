#pragma once
#include "business/business_part.h"
#include "core/provider.h"
#include "restaurant/order/guest_order.h"
#include "stock/finding/in_row.h"
#include "stock/finding/typed_count.h"

class GuestOrders;
inline constexpr Provider<GuestOrders> guestOrders;

// The unsent lines of all guests. They outlive every screen, and go when they are sent, when their guest
// leaves, or with the business.
class GuestOrders : public QObject, public BusinessPart {
    Q_OBJECT
public:
    GuestOrder of(int guestId) const { return m_orders.value(guestId); }
    bool hasUnsentLines(int guestId) const { return !of(guestId).isEmpty(); }

    static bool takesMore(int guestId); // false: his bill is requested, and the user is told so
    // Neither gives more to a guest who takes none.
    void changeQty(int guestId, DishKey dish, int step);
    // One portion more, and how many may be typed for it now. Nothing: none was added, and the user knows
    // why.
    std::optional<TypedCount::Added> addOne(int guestId, DishKey dish);
    // What was typed for it last is no number of portions.
    void refuseQty(int guestId, DishKey dish, bool isRefused = true);
    bool move(int fromGuest, int toGuest, DishKey dish, int portions); // within a table

    // Of a guest on the floor, or of one who has left while his ticket is on its way.
    void change(int guestId, const std::function<void(GuestOrder &)> &change);
    void clear() override;
    bool holdsUnsavedInput() const override;
    int life() const { return m_life; } // another one after each clear()

Q_SIGNALS:
    void changed();

private:
    friend class ProviderContainer;
    GuestOrders();
    void dropThoseWhoLeft();
    int portions(int guestId, DishKey dish) const;

    QHash<int, GuestOrder> m_orders;
    InRow<std::pair<int, DishKey>> m_inRow; // of a guest
    int m_life = 0;
};
