"""A stored bill as clients get it."""

from ..parties import account_behind
from ..values import as_text
from . import PUBLISHED

IN_A_LINE = [
    "id", "order_id", "invoice_prefix", "invoice_id", "bussiness_id", "bill_type", "status", "return_status",
    "payment_status", "invoice_date", "total_amount", "paid_amount", "received_amount", "due_amount",
    "balance_due_amount", "last_paid_amount", "last_payment_date", "last_receipt_id", "party_id", "party_name",
    "contact_number", "gst_number", "session_id", "need_settlement", "extra_data", "createdAt"]
OF_THE_BUSINESS = {  # key of the bill: key of the business
    "Bussiness_logo": "bussiness_logo", "bussiness_gst_number": "gst_no", "bussiness_state": "state",
    "bussiness_city": "city",
    **{key: key for key in ("bussiness_name", "address_1", "address_2", "address_3", "contact_details")}}


def bill_line(business, bill, money_side=False):
    """The documented record BillLine. In a party's list the status tells whether the bill is paid."""
    line = {**{key: bill[key] for key in IN_A_LINE}, "bussiness_name": business["bussiness_name"]}
    if money_side and bill["status"] == PUBLISHED:
        line["status"] = "1" if bill["payment_status"] == "paid" else "2"
    return line


def invoice(bill):
    """The documented record Invoice."""
    kept = ("id", "order_id", "bussiness_id", "total_amount", "gst_amount", "gst_type", "discount_value", "discount_type",
            "invoice_date", "invoice_time", "payment_status", "status", "createdAt", "updatedAt")
    return {**{key: bill[key] for key in kept}, "invoice_id": as_text(bill["invoice_id"]),
            "customer_name": bill["party_name"], "customer_mobile_no": bill["contact_number"],
            "customer_address": bill["address"]}


def bill_record(store, business, bill):
    """The documented record Bill."""
    user = account_behind(store, store["parties"].get(bill["party_id"])) or {}
    return {**bill, **{key: business[source] for key, source in OF_THE_BUSINESS.items()},
            "party_user_id": user.get("id"), "profile_photo": user.get("profile_photo"),
            "bill_items": [_row(store, row) for row in store["bill_rows"].all(bill_id=bill["id"])],
            "payments": store["payments"].all(bill_id=bill["id"])}


def _row(store, row):
    piece = store["imei"].get(row["imei_id"])
    return {**row, "imei_status": piece["status"] if piece else None}
