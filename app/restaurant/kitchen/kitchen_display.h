#pragma once
#include "restaurant/kitchen/kitchen_display_datum.h"
#include "restaurant/kitchen/sent_tickets.h"
#include "restaurant/live_list.h"

// What has been sent to the kitchen for the guests who are there.
class KitchenDisplay : public QUORVAN_LIST(LiveList<KitchenDisplay, KitchenDisplayDatum>) {
    Q_OBJECT
    QML_ANONYMOUS
public:
    KitchenDisplay();

    QCoro::Task<bool> KitchenDisplayList() { return load(); } // a failure is for the screen to show

    QList<TableGuest> guests() const;
    const TableGuest *guest(int guestId) const;

    // What the server has done already.
    void UpdateKitchenItemStatusLocal(const QList<int> &lineIds, KitchenStatus status);
    void removeGuests(const GuestTest &leaves);
    bool add(const SentTicket &ticket); // false: the guest's bill is not known here

Q_SIGNALS:
    void changed();

private:
    void changeEachBill(const std::function<void(int guestId, KitchenDisplayBill &)> &change);
};
