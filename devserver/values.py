"""Values in the form in which they travel."""

from contextlib import contextmanager
from datetime import date, datetime, timedelta, timezone
from decimal import ROUND_HALF_UP, Decimal

_told = None


@contextmanager
def clock_at(moment):
    """What is done inside happened then: for start data with a past."""
    global _told
    before, _told = _told, moment
    try:
        yield
    finally:
        _told = before


def local_now():
    return (_told or datetime.now()).astimezone()


def now(**ago):
    """The present moment, or one that lies back: now(days=3)."""
    moment = local_now().astimezone(timezone.utc) - timedelta(**ago)
    return moment.strftime("%Y-%m-%dT%H:%M:%S.") + f"{moment.microsecond // 1000:03}Z"


def in_days(ahead):
    return (date.today() + timedelta(days=ahead)).isoformat()


def as_text(value):
    """Ids and codes come as number or as text. Nothing, "" and "null" mean "not given"."""
    return None if value in (None, "", "null") else str(value).strip()


def quantity_text(quantity):
    """All digits, and no zeros behind them: "25", "123456.5"."""
    return f"{round(quantity, 6) + 0:f}".rstrip("0").rstrip(".")


def decimal_text(value):
    """Two decimals, or up to six where there are more: "2.00", "84.745763"."""
    text = f"{value:.6f}"
    return text[:-4] + text[-4:].rstrip("0")


def money(amount):
    """Half a paisa goes up, also where a float lies just below it: 2.675 is "2.68"."""
    return str(Decimal(f"{amount:.8f}").quantize(Decimal("0.01"), ROUND_HALF_UP) + 0)


def total(rows, key):
    return round(sum(float(row[key]) for row in rows), 2)


SINCE_EVER = "2026-01-01T00:00:00.000Z"  # date of what nobody created
