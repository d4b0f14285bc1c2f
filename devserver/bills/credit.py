"""Goods that a customer has brought back on credit lower what he owes."""

from ..parties import WALK_IN
from ..values import money
from . import PUBLISHED, SALE, SALE_RETURN
from .payments import set_paid


def set_off(store, party):
    """Takes what is open on his returns off what is open on his sales: the returned bill first, then the oldest."""
    for returned in _open_bills(store, party, SALE_RETURN):
        sales = _open_bills(store, party, SALE)
        own = [sale for sale in sales if sale["id"] == returned["ref_bill_id"]]
        others = [sale for sale in sales if sale not in own] if party["party_id"] != WALK_IN else []
        for sale in own + others:
            amount = min(float(bill["due_amount"]) for bill in (returned, sale))
            for bill in returned, sale:
                bill["set_off"] = money(float(bill.get("set_off", 0)) + amount)
                set_paid(bill, float(bill["paid_amount"]))


def _open_bills(store, party, bill_type):
    """A table's bill that waits is settled at its table."""
    return sorted(store["bills"].all(**party, bill_type=bill_type, status=PUBLISHED, payment_status=["due", "partial"],
                                     need_settlement=2), key=lambda bill: bill["invoice_date"])
