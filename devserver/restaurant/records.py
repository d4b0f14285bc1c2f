"""Tables, guests and their bills as clients get them."""

from datetime import datetime

from ..bills import DRAFT, SALE, order_id
from ..bills.payments import set_paid
from ..bills.saving import totals
from ..parties import WALK_IN
from . import AVAILABLE, CANCELLED, OCCUPIED, RESERVED
from .orders import kitchen_status
from .tables import free_seats, guests_at

OF_A_GUEST = ["id", "session_id", "business_id", "guest_label", "seats", "bill_id", "status", "display_order",
              "createdAt", "updatedAt"]


def table_record(store, table):
    """The documented record Table."""
    guests = guests_at(store, table)
    return {**_table(table, guests), "usedSeats": sum(guest["seats"] for guest in guests),
            "availableSeats": free_seats(store, table)[table["id"]],
            "guests": [guest_record(store, guest) for guest in guests]}


def _table(table, guests):
    status = table["status"] if table["status"] >= RESERVED else OCCUPIED if guests else AVAILABLE
    return {**table, "status": status, "current_session_id": guests[-1]["session_id"] if guests else None}


def session_record(store, guest):
    """The documented record Session."""
    table = store["tables"].get(guest["table_id"])
    return {**{key: guest[key] for key in ("business_id", "opened_by", "closed_at", "createdAt", "updatedAt")},
            "id": guest["session_id"], "session_code": f"SES-{guest['session_id']}", "status": "open",
            "is_merged": int(bool(table["merge_group_id"])), "opened_at": guest["createdAt"],
            "tables": [{**_table(table, guests_at(store, table)), "guest": guest_record(store, guest)}]}


def guest_record(store, guest):
    """The documented record Guest."""
    return {**{key: guest[key] for key in OF_A_GUEST}, "bill": guest["bill_id"] and _running_bill(store, guest)}


def _running_bill(store, guest):
    lines = store["kitchen_lines"].all(guest_id=guest["id"])
    return {**(store["bills"].get(guest["bill_id"]) or _bill_so_far(guest, lines)), "extra_charges": None,
            "kitchen_status": kitchen_status(lines), "kot_batch_id": lines[-1]["kot_batch_id"], "items": lines}


def _bill_so_far(guest, lines):
    begun = datetime.fromisoformat(lines[0]["createdAt"].replace("Z", "+00:00")).astimezone()
    bill = {**dict.fromkeys(["invoice_id", "invoice_prefix", "ref_bill_id", "note"]),
            **totals({}, [line for line in lines if line["kitchen_status"] != CANCELLED], crosses_states=False),
            "id": guest["bill_id"], "order_id": order_id(guest["bill_id"]), "bussiness_id": guest["business_id"],
            "session_id": guest["session_id"], "party_id": WALK_IN, "bill_type": SALE, "status": DRAFT, "is_gst": 1,
            "gst_type": "cgst_sgst", "invoice_date": f"{begun:%Y-%m-%d}", "invoice_time": f"{begun:%H:%M}:00",
            "createdAt": lines[0]["createdAt"], "updatedAt": max(line["updatedAt"] for line in lines)}
    set_paid(bill, 0)
    return bill


def pending_bill(store, bill):
    """The documented record PendingBill."""
    return {**bill, "return_status": None, "kitchen_status": kitchen_status(store["kitchen_lines"].all(bill_id=bill["id"]))}
