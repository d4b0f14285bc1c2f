"""A sale return and the bill that it takes back."""

from ..calls import Refusal
from ..reading import of_business
from ..values import as_text, now
from . import PUBLISHED, SALE, find_bill


def take_back(store, business, form, rows):
    """Returns the original, which is closed to further returns. The rows get the units in which they were sold."""
    key = as_text(form.get("ref_bill_id")) or as_text(form.get("order_id"))
    original = of_business(store, business, find_bill(store, key))
    if not original or (original["bill_type"], original["status"]) != (SALE, PUBLISHED):
        raise Refusal("The original bill was not found")
    if original["return_status"]:
        raise Refusal("This bill was already returned")
    sold = store["bill_rows"].all(bill_id=original["id"])
    left = {row["id"]: float(row["qty"]) for row in sold}
    for row in rows:
        sources = _sources(row, sold)
        if not sources:
            raise Refusal(f"{row.name} is not on the original bill")
        row.unit_id = sources[0]["unit_id"]
        row.base_qty = row.qty * sources[0]["base_qty"] / float(sources[0]["qty"])
        wanted = row.qty
        for source in sources:
            taken = min(wanted, left[source["id"]])
            left[source["id"]] -= taken
            wanted -= taken
        if round(wanted, 6):
            raise Refusal(f"More of {row.name} is returned than was sold")
    original.update(return_status=1, updatedAt=now())
    return original


def _sources(row, sold):
    """A returned line names no unit, and a half and a full plate have one stock id: the rate tells them apart."""
    same = [source for source in sold if source["stock_id"] == row.stock_id
            and (row.stock_id or source["product_name"] == row.name)
            and row.batch_number in (None, source["batch_number"]) and row.imei_number in (None, source["imei_number"])]
    nearest = min(same, key=lambda source: abs(float(source["rate"]) - row.rate), default=None)
    return [source for source in same if (source["rate"], source["unit_id"]) == (nearest["rate"], nearest["unit_id"])]
