#pragma once
#include "restaurant/kitchen/kitchen_display_datum.h"
#include "restaurant/live_list.h"
#include <QSet>

// What has been sent to the kitchen for the guests who are there.
class KitchenDisplay : public QUORVAN_LIST(LiveList<KitchenDisplay, KitchenDisplayDatum>) {
    Q_OBJECT
    QML_ANONYMOUS
public:
    KitchenDisplay();

    QCoro::Task<bool> KitchenDisplayList() { return load(); } // a failure is for the screen to show
    void clear() override;

    const TableGuest *guest(int guestId) const;

    // What the server has done already.
    void UpdateKitchenItemStatusLocal(const QList<int> &lineIds, KitchenStatus status);
    void removeGuests(const GuestTest &leaves);
    // The lines of a ticket, as they were sent; each "client_item_id" counts once. False: only a reload can
    // show them, for the guest's bill is not known here, or they may be on it already.
    bool AddSentItemsLocal(int guestId, const QJsonArray &sent);

Q_SIGNALS:
    void changed();

private:
    void changeEachBill(const std::function<void(int guestId, KitchenDisplayBill &)> &change);

    QSet<QString> m_sentClientItemIds;
};
