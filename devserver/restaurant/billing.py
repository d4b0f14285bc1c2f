"""A guest's lines become a sale like any other; when it is paid, he leaves."""

import json

from ..bills import SALE
from ..bills.payments import book_payment
from ..bills.saving import save_bill
from ..calls import Refusal
from ..reading import number, whole_number
from ..values import as_text, money, now
from . import BILL_REQUESTED, SETTLED, WAITING
from .guests import leave
from .orders import lines_to_pay

TOLERANCE = 0.005


def request_bill(store, business, guest):
    """Asked again, it returns the same bill."""
    if guest["status"] == BILL_REQUESTED:
        return store["bills"].get(guest["bill_id"])
    if not (lines := lines_to_pay(store, guest)):
        raise Refusal("Nothing was ordered")
    form = {"bill_type": SALE, "products": json.dumps([_product_row(line) for line in lines])}
    bill = save_bill(store, business, form, id=guest["bill_id"])
    guest.update(status=BILL_REQUESTED, updatedAt=now())
    bill.update(session_id=guest["session_id"], need_settlement=WAITING, extra_data=_table_info(store, guest))
    return bill


def _product_row(line):
    return {"stock_id": line["stock_id"], "product_name": line["product_name"], "quantity": line["qty"],
            "unit_id": line["unit_id"], "hsn": line["hsn_code"], "gst_pct": line["gst_pct"],
            "rate": float(line["rate"]) * 100 / (100 + float(line["gst_pct"]))}


def _table_info(store, guest):
    table = store["tables"].get(guest["table_id"])
    return {**{key: table[key] for key in ("id", "table_name", "table_code", "capacity")},
            "guests": [{key: guest[key] for key in ("id", "seats", "status", "guest_label", "display_order")}]}


def settle(store, bill, payments, day):
    if bill["need_settlement"] != WAITING:
        raise Refusal("The bill was already settled" if bill["session_id"] else "This is not a table's bill")
    payments = [payment for payment in payments if number(payment, "amount")]
    balance = float(bill["balance_due_amount"])
    if round(abs(sum(number(payment, "amount") for payment in payments) - balance), 6) > TOLERANCE:
        raise Refusal(f"The payments must add up to the balance of {money(balance)}")
    for payment in payments:
        rest = float(bill["balance_due_amount"])  # the last one takes it, so that rounding leaves no paisa open
        if amount := rest if payment is payments[-1] else min(number(payment, "amount"), rest):
            book_payment(store, bill, amount, whole_number(payment, "payment_mode"), day, as_text(payment.get("utr")))
    close_if_paid(store, bill)


def close_if_paid(store, bill):
    """Whoever books a payment on a saved bill calls this."""
    if bill["need_settlement"] == WAITING and bill["payment_status"] == "paid":
        bill["need_settlement"] = SETTLED
        leave(store, store["guests"].first(session_id=bill["session_id"]))
