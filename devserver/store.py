"""The server's data: tables of plain records, kept in memory and, if wanted, in one file."""

import json
import os

from .values import now


class Table:
    def __init__(self, rows=(), last_id=0):
        self.rows = {row["id"]: row for row in rows}
        self.last_id = last_id

    def add(self, **fields):
        self.last_id += 1
        row = {"id": self.last_id, **fields}
        row.setdefault("createdAt", now())
        row.setdefault("updatedAt", row["createdAt"])
        self.rows[row["id"]] = row
        return row

    def get(self, id):
        """Reads ids as they come, as number or as text."""
        return self.rows.get(int(id)) if str(id).isdecimal() else None

    def all(self, **match):
        return [row for row in self.rows.values() if all(row.get(key) == value for key, value in match.items())]

    def first(self, **match):
        return next(iter(self.all(**match)), None)

    def remove(self, row):
        del self.rows[row["id"]]


class Store:
    """Changes count only after commit(): a call takes effect as a whole or not at all."""

    def __init__(self, start_data, file=None):
        self.start_data = start_data
        self.file = file
        if file and file.exists():
            self.saved = file.read_text(encoding="utf-8")
            self.rollback()
        else:
            self.reset()

    def __getitem__(self, name):
        return self.tables.setdefault(name, Table())

    def reset(self):
        self.tables = {}
        self.saved = None
        self.start_data(self)
        self.commit()

    def commit(self):
        text = json.dumps({name: {"last_id": table.last_id, "rows": list(table.rows.values())}
                           for name, table in self.tables.items()}, ensure_ascii=False)
        if text == self.saved:
            return
        if self.file:
            self._write(text)
        self.saved = text

    def rollback(self):
        self.tables = {name: Table(**table) for name, table in json.loads(self.saved).items()}

    def _write(self, text):
        part = self.file.with_suffix(".part")
        with open(part, "w", encoding="utf-8", opener=lambda path, flags: os.open(path, flags, 0o600)) as out:
            out.write(text)
            out.flush()
            os.fsync(out.fileno())
        part.replace(self.file)
