"""Opens the shop that a folder holds, or begins one."""

import sqlite3

from . import start_data
from .store import Store


class UnreadableShop(Exception):
    """Names the file."""


def open_shop(folder=None, fill=start_data.fill):
    """Without a folder nothing is kept. A new shop is filled."""
    file = folder and folder / "shop.sqlite"
    try:
        store = Store(file)
        with store.transaction():
            if not store.names():
                fill(store)
    except sqlite3.DatabaseError as error:
        raise UnreadableShop(f"{file} can't be read ({error})") from error
    return store
