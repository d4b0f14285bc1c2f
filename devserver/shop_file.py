"""Opens the shop that a folder holds, or begins one."""

import json
import sqlite3

from . import start_data
from .catalogue import recount
from .store import Store


class UnreadableShop(Exception):
    """Names the file."""


def open_shop(folder=None, fill=start_data.fill):
    """Without a folder nothing is kept. A new shop is filled."""
    file, earlier = folder and folder / "shop.sqlite", folder and folder / "shop.json"
    try:
        store = Store(file)
        with store.transaction():
            if store.names():
                return store
            if not (earlier and earlier.exists()):
                fill(store)
                return store
            _take_over(store, json.loads(earlier.read_text(encoding="utf-8")))
    except sqlite3.DatabaseError as error:
        raise UnreadableShop(f"{file} can't be read ({error})") from error
    except json.JSONDecodeError as error:
        raise UnreadableShop(f"{earlier} can't be read") from error
    earlier.rename(folder / "shop.json.old")
    return store


def _take_over(store, tables):
    """Earlier versions kept everything in one JSON file, and counted the stock at every call."""
    for name, table in tables.items():
        store[name].restore(table["rows"], table["last_id"])
    for row in store["stock"].all():
        recount(store, row)
