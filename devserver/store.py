"""The server's data: tables of plain records in SQLite, in a file or in memory.

A record is a dictionary and is changed like one. Tables and indexes are made when they are first asked for, so nothing
is declared, and what a call costs depends on the records that it touches, not on the size of the shop.
"""

import json
import os
import sqlite3
from contextlib import contextmanager

from .values import now

_text = json.JSONEncoder(ensure_ascii=False, allow_nan=False, separators=(",", ":")).encode


def _noted(change):
    def run(row, *arguments, **fields):
        row.changed.add(row["id"])
        return change(row, *arguments, **fields)
    return run


class Row(dict):
    """Tells its table of a change, so that a search later in the same call finds it by its new values."""

    __slots__ = ("changed", "stored")
    __setitem__, __delitem__, __ior__, update, setdefault, pop = map(_noted, (
        dict.__setitem__, dict.__delitem__, dict.__ior__, dict.update, dict.setdefault, dict.pop))


class Table:
    """A match names values, all(bill_id=7), or a list of which one must hold, all(bill_type=[1, 2])."""

    def __init__(self, database, name):
        self._database, self._name = database, name
        self._rows = {}  # handed out in this transaction: a record is one object, however it was found
        self._changed, self._indexed = set(), set()
        database.execute(f"CREATE TABLE IF NOT EXISTS [{name}] (id INTEGER PRIMARY KEY AUTOINCREMENT, record TEXT)")

    @property
    def last_id(self):
        found = self._database.execute("SELECT seq FROM sqlite_sequence WHERE name = ?", [self._name]).fetchone()
        return found[0] if found else 0

    def add(self, **fields):
        return self.get(self.add_many([fields]))

    def reserve_id(self):
        """For a record that is named now and added later, with add_as()."""
        self.remove(row := self.add())
        return row["id"]

    def add_as(self, id, /, **fields):
        self._insert([(id, fields)])
        return self.get(id)

    def add_many(self, records):
        """Returns the last id. Ids count up and are never used again."""
        self._insert(enumerate(records, self.last_id + 1))
        return self.last_id

    def _insert(self, numbered):
        moment = now()
        self._database.executemany(f"INSERT INTO [{self._name}] VALUES (?, ?)", (
            (id, _text({"createdAt": moment, "updatedAt": record.get("createdAt", moment), **record, "id": id}))
            for id, record in numbered))

    def get(self, id):
        """Reads ids as they come, as number or as text."""
        return self.first(id=int(id)) if str(id).isdecimal() and len(str(id)) < 19 else None

    def all(self, **match):
        return self._read(match, "ORDER BY id")

    def first(self, **match):
        return next(iter(self._read(match, "ORDER BY id LIMIT 1")), None)

    def count(self, **match):
        return self._select("count(*)", match).fetchone()[0]

    def page(self, number, size, newest_first=False, **match):
        """Reads only the records of that page. The first is 1."""
        return self._read(match, f"ORDER BY id {'DESC' if newest_first else ''} LIMIT ? OFFSET ?",
                          size, (number - 1) * size)

    def remove(self, row):
        self._database.execute(f"DELETE FROM [{self._name}] WHERE id = ?", [row["id"]])
        self._rows.pop(row["id"], None)

    def save(self):
        """Looks at every record that was handed out: a list inside one changes without its notice."""
        self._write(self._rows)

    def _write(self, ids):
        for id in ids:
            if (row := self._rows.get(id)) and (text := _text(row)) != row.stored:
                self._database.execute(f"UPDATE [{self._name}] SET record = ? WHERE id = ?", [text, id])
                row.stored = text
        self._changed.clear()

    def _read(self, match, order, *limits):
        return [self._rows.get(id) or self._hand_out(id, text)
                for id, text in self._select("id, record", match, order, *limits)]

    def _hand_out(self, id, text):
        row = self._rows[id] = Row(json.loads(text))
        row.changed, row.stored = self._changed, text
        return row

    def _select(self, what, match, order="", *limits):
        self._write(self._changed)
        self._index(tuple(match))
        conditions, values = [], []
        for key, wanted in match.items():
            several = isinstance(wanted, list)
            conditions.append(f"{_column(key)} " + (f"IN ({','.join('?' * len(wanted))})" if several else "IS ?"))
            values += wanted if several else [wanted]
        return self._database.execute(
            f"SELECT {what} FROM [{self._name}] WHERE {' AND '.join(conditions) or 'TRUE'} {order}", [*values, *limits])

    def _index(self, keys):
        if keys and "id" not in keys and keys not in self._indexed:
            self._database.execute(f"CREATE INDEX IF NOT EXISTS [{self._name} by {' '.join(keys)}] "
                                   f"ON [{self._name}] ({', '.join(map(_column, keys))})")
            self._indexed.add(keys)


def _column(key):
    if not key.isidentifier():
        raise ValueError(f"{key!r} is no key of a record")
    return key if key == "id" else f"json_extract(record, '$.{key}')"


class Store:
    def __init__(self, file=None):
        if file:
            os.close(os.open(file, os.O_CREAT, 0o600))
        self._database = sqlite3.connect(file or ":memory:", isolation_level=None, cached_statements=1024)
        self._database.execute("PRAGMA journal_mode = WAL")
        self._tables = None

    def __getitem__(self, name):
        if self._tables is None:
            raise RuntimeError("the store is used outside a transaction")
        if name not in self._tables:
            self._tables[name] = Table(self._database, name)
        return self._tables[name]

    @contextmanager
    def transaction(self):
        """What is done inside takes effect as a whole or, after an exception, not at all.

        Nothing is awaited inside, and no record is kept beyond its end: keep the id.
        """
        self._database.execute("BEGIN")
        self._tables = {}
        try:
            yield
            for table in self._tables.values():
                table.save()
            self._database.commit()
        finally:
            self._tables = None
            self._database.rollback()

    def names(self):
        return [name for name, in self._database.execute(
            "SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite%'")]

    def clear(self):
        self._tables.clear()
        for name in self.names():
            self._database.execute(f"DROP TABLE [{name}]")

    def close(self):
        self._database.close()
