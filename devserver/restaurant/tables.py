"""Tables, their groups and their seats."""

from ..values import now
from . import AVAILABLE


def add_table(store, business, table_name, capacity, **fields):
    last = max((table["sort_order"] for table in store["tables"].all(business_id=business["id"])), default=0)
    return store["tables"].add(business_id=business["id"], table_name=table_name, capacity=capacity, **{
        "table_code": "", "status": AVAILABLE, "floor": 0, "zone": None, "sort_order": last + 1, "is_active": 1,
        "merge_group_id": None, **fields})


def group_of(store, table):
    return store["tables"].all(merge_group_id=table["merge_group_id"]) if table["merge_group_id"] else [table]


def guests_at(store, *tables):
    return store["guests"].all(table_id=[table["id"] for table in tables], closed_at=None)


def free_seats(store, table):
    """Of each table of its group, by id. A party too large for its own table takes seats of the others."""
    free = {member["id"]: member["capacity"] - sum(guest["seats"] for guest in guests_at(store, member))
            for member in group_of(store, table)}
    standing = -sum(seats for seats in free.values() if seats < 0)
    for id, seats in free.items():
        free[id] = max(seats - standing, 0)
        standing -= max(seats, 0) - free[id]
    return free


def merge(store, current, others):
    group = current["merge_group_id"] or current["id"]
    unmerge(store, [table for table in others if table["merge_group_id"] != group])
    _set_group([current, *others], group)


def unmerge(store, tables):
    groups = {table["merge_group_id"] for table in tables} - {None}
    _set_group(tables, None)
    for group in groups:
        rest = store["tables"].all(merge_group_id=group)
        if len(rest) < 2:
            _set_group(rest, None)
        elif all(table["id"] != group for table in rest):
            _set_group(rest, rest[0]["id"])


def _set_group(tables, group):
    for table in tables:
        table.update(merge_group_id=group, updatedAt=now())
