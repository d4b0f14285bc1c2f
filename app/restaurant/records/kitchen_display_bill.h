#pragma once
#include "restaurant/records/kitchen_display_item.h"
#include "restaurant/records/table_bill.h"

// The running bill of a guest.
struct KitchenDisplayBill : TableBill, Record<KitchenDisplayBill> {
    int id = 0;
    int kotBatchId = 0; // its last ticket
    QList<KitchenDisplayItem> items;
    bool isWhole = true;     // else the server has lines that can't be read
    double unreadAmount = 0; // so much more is its own sum than that of the others

    double total() const { return totalOf(items) + unreadAmount; }

    void fields(Fields &json);
    bool operator==(const KitchenDisplayBill &) const = default;
};
