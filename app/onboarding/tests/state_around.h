#pragma once
#include <QQuickItem>

// The state object of the page in which this is seen.
template <typename State>
State *stateAround(QQuickItem *item)
{
    for (; item; item = item->parentItem())
        if (auto *state = item->findChild<State *>()) return state;
    return nullptr;
}
