"""The restaurant's tables, all free; and a full house, to try a busy evening."""

from itertools import cycle

from ..restaurant.billing import request_bill
from ..restaurant.guests import seat_guest
from ..restaurant.orders import send_ticket
from ..restaurant.tables import add_table


def fill(store):
    for name, code, seats in [("Table 1", "T1", 4), ("Table 2", "T2", 4), ("Table 3", "T3", 2), ("आँगन", "T4", 6)]:
        add_table(store, store["businesses"].get(2), name, seats, table_code=code)


def add_full_house(store, business, tables, lines, requested):
    """Further tables with a guest each, who share the lines. The first ones have asked for their bill."""
    menu, guests = cycle(store["stock"].page(1, 100, shop_id=business["id"])), []
    first = store["tables"].count(business_id=business["id"]) + 1
    for index in range(tables):
        table = add_table(store, business, f"Table {first + index}", 4, table_code=f"T{first + index}")
        guests.append(guest := seat_guest(store, table, 2, opened_by=business["user_id"]))
        if items := [order_item(next(menu), f"{guest['id']}-{line}") for line in range(index, lines, tables)]:
            send_ticket(store, business, guest, items)
        if index < requested:
            request_bill(store, business, guest)
    return [{"table_id": guest["table_id"], "guest_id": guest["id"], "session_id": guest["session_id"]} for guest in guests]


def order_item(product, key, quantity=1, unit=None):
    unit = unit or product["units"][0]
    return {"client_item_id": key, "stock_id": product["id"], "unit_id": unit["unit_id"], "qty": quantity,
            "rate": unit["sale_price"], **{key: product[key] for key in ("product_name", "variant_name", "iskot_allow")}}
