#pragma once
#include "restaurant/records/kitchen_display_item.h"

// The running bill of a guest.
struct KitchenDisplayBill : Record<KitchenDisplayBill> {
    int id = 0;
    QString orderId;
    KitchenStatus kitchenStatus = KitchenStatus::Pending; // of the line that is furthest behind
    QList<KitchenDisplayItem> items;

    void fields(Fields &json);
    bool operator==(const KitchenDisplayBill &) const = default;
};
