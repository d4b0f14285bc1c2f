"""Values in the form in which they travel."""

from datetime import datetime, timedelta, timezone


def now(**ago):
    """The present moment, or one that lies back: now(days=3)."""
    moment = datetime.now(timezone.utc) - timedelta(**ago)
    return moment.strftime("%Y-%m-%dT%H:%M:%S.") + f"{moment.microsecond // 1000:03}Z"


def as_text(value):
    """Ids and codes come as number or as text. Nothing, "" and "null" mean "not given"."""
    return None if value in (None, "", "null") else str(value).strip()


def quantity_text(quantity):
    """All digits, and no zeros behind them: "25", "123456.5"."""
    return f"{round(quantity, 6) + 0:f}".rstrip("0").rstrip(".")


SINCE_EVER = "2026-01-01T00:00:00.000Z"  # date of what nobody created
