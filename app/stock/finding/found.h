#pragma once
#include <QList>
#include <algorithm>

// The first of a few items that has this number; null if none has.
template <typename Item>
const Item *found(const QList<Item> &items, int Item::*member, int number)
{
    const auto item = std::ranges::find(items, number, member);
    return item == items.end() ? nullptr : &*item;
}
