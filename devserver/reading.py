"""Reads what a client has sent, and refuses what makes no sense."""

import re
from datetime import date

from .calls import Failure, Refusal
from .values import as_text, local_now


def number(fields, key, default=0):
    """Not below 0; it may come as text."""
    if (text := as_text(fields.get(key))) is None:
        return default
    if not re.fullmatch(r"(\d+\.?\d*|\.\d+)(e[-+]?\d+)?", text) or float(text) >= 1e15:
        raise Refusal(f"{key} is not a valid number")
    return int(float(text)) if float(text).is_integer() else float(text)


def whole_number(fields, key, default=0):
    if isinstance(value := number(fields, key, default), float):
        raise Refusal(f"{key} is not a whole number")
    return value


def whole_numbers(fields, key):
    """A list of ids; none is an empty one."""
    if not isinstance(values := fields.get(key) or [], list):
        raise Refusal(f"{key} can't be read")
    return [whole_number({key: value}, key) for value in values]


def changes(fields, texts, numbers):
    """Only what was sent. A text can be emptied, a whole number can't."""
    return {**{key: as_text(fields[key]) for key in texts if key in fields},
            **{key: value for key in numbers if (value := whole_number(fields, key, None)) is not None}}


def day(fields, key):
    """Today, if none is given."""
    try:
        return date.fromisoformat(as_text(fields.get(key)) or local_now().date().isoformat()).isoformat()
    except ValueError:
        raise Refusal(f"{key} is not a date") from None


def objects(value, name):
    """A list of objects; none is an empty one."""
    if value is not None and not (isinstance(value, list) and all(isinstance(item, dict) for item in value)):
        raise Refusal(f"{name} can't be read")
    return value or []


def of_business(store, business, row, key="bussiness_id"):
    """The record, if it is this business's. None stays None."""
    if row and row[key] != business["id"]:
        if store["businesses"].get(row[key])["user_id"] != business["user_id"]:
            raise Failure(403, "This belongs to another account")
        raise Refusal("This belongs to another business")
    return row


def record_of(request, table, name, **match):
    """The record of the call's business. The name is for the refusal."""
    if not (row := of_business(request.store, request.business(), request.store[table].first(**match), "business_id")):
        raise Refusal(f"{name} not found")
    return row
