#pragma once
#include "restaurant/records/kitchen_display_item.h"
#include "restaurant/records/table_bill.h"

// The running bill of a guest.
struct KitchenDisplayBill : TableBill, Record<KitchenDisplayBill> {
    int id = 0;
    int kotBatchId = 0; // its last ticket
    QList<KitchenDisplayItem> items;
    bool isWhole = true; // else the server has lines that can't be read, and its sum is another

    void fields(Fields &json);
    bool operator==(const KitchenDisplayBill &) const = default;
};
