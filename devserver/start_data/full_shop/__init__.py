"""A shop and a restaurant in full swing, to try Quorvan with. It goes on top of what tests know, but for their bills.

All of it is the same each time, and its days count back from today.
"""

from ...areas.settings import show_gst
from . import dining, goods, menu, people, trade


def fill(store):
    shop, restaurant = store["businesses"].get(1), store["businesses"].get(2)
    for business in shop, restaurant:
        show_gst(store, business)
    goods.fill(store, shop)
    menu.fill(store, restaurant)
    people.fill(store, shop, restaurant)
    trade.fill(store, shop)
    dining.fill(store, restaurant)
