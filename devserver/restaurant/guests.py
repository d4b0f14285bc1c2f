"""Guests come and go. One who has paid is kept, so that a call whose answer was lost can be repeated."""

from itertools import count, product
from string import ascii_uppercase

from ..calls import Refusal
from ..values import now
from . import AVAILABLE, ORDERING, OUT_OF_SERVICE
from .tables import free_seats, group_of, guests_at

FIRST_SESSION = 5000  # far from the guests' ids, so that a client that mixes the two up is refused


def seat_guest(store, table, seats, label=None, opened_by=0):
    if table["status"] == OUT_OF_SERVICE:
        raise Refusal("This table is not available")
    if seats < 1:
        raise Refusal("A guest needs at least one seat")
    if seats > (free := sum(free_seats(store, table).values())):
        raise Refusal(f"Not enough free seats: {free} left")
    others = guests_at(store, *group_of(store, table))
    guest = store["guests"].add(
        business_id=table["business_id"], table_id=table["id"], seats=seats, guest_label=label or _free_label(others),
        display_order=max((other["display_order"] for other in others), default=0) + 1, status=ORDERING, bill_id=None,
        opened_by=opened_by, closed_at=None, paid_at_table=False)
    guest["session_id"] = FIRST_SESSION + guest["id"]
    table.update(status=AVAILABLE, updatedAt=now())  # no longer reserved, or being cleaned
    return guest


def _free_label(others):
    taken = {guest["guest_label"] for guest in others}
    labels = ("Guest - " + "".join(letters) for size in count(1) for letters in product(ascii_uppercase, repeat=size))
    return next(label for label in labels if label not in taken)


def leave(store, guest):
    guest["closed_at"] = now()
    table = store["tables"].get(guest["table_id"])
    if not guests_at(store, table):
        table.update(status=AVAILABLE, updatedAt=now())


def remove_guest(store, guest):
    leave(store, guest)
    for line in store["kitchen_lines"].all(guest_id=guest["id"]):
        store["kitchen_lines"].remove(line)
    store["guests"].remove(guest)


def refuse_once_billed(guest):
    if guest["status"] != ORDERING:
        raise Refusal("The bill was already settled" if guest["closed_at"] else "The bill was already requested")
