"""From a guest's order through the kitchen to his settled bill."""

from datetime import date

from ..bills import find_bill
from ..bills.payments import CASH
from ..calls import Refusal, call
from ..reading import day, objects, of_business, record_of, whole_number, whole_numbers
from ..restaurant import KITCHEN_STATES, WAITING
from ..restaurant.billing import request_bill, settle
from ..restaurant.orders import send_ticket, set_kitchen_status
from ..restaurant.records import pending_bill, session_record


@call("J GET pos/kot/kitchen-display")
def kitchen_display(request):
    guests = request.store["guests"].all(business_id=request.business()["id"], closed_at=None)
    return [session_record(request.store, guest) for guest in guests]


@call("J POST pos/kot")
def send_kot(request):
    ticket = send_ticket(request.store, request.business(), _guest(request), objects(request.fields.get("items"), "items"),
                         request.text("description"))
    request.message = "KOT sent"
    return {"kot_number": ticket["kot_number"], "kot_batch_id": ticket["id"]}


@call("J PUT pos/kot/status")
def change_kitchen_status(request):
    business, status, ids = request.business(), request.text("status"), whole_numbers(request.fields, "item_ids")
    if status not in KITCHEN_STATES:
        raise Refusal("Unknown kitchen status")
    if not ids:
        raise Refusal("Choose an item")
    for id in ids:
        set_kitchen_status(request.store, business, record_of(request, "kitchen_lines", "Item", id=id), status)
    request.message = "Status updated"
    return {"item_ids": ids, "status": status}


@call("J PUT pos/kot/session/{session id}/finalize")
def finalize(request):
    guest, paid = _guest(request), request.fields.get("paid")
    if not isinstance(paid, bool):
        raise Refusal("paid must be true or false")
    if guest["closed_at"] and not (paid and guest["paid_at_table"]):
        raise Refusal("The bill was already settled")
    bill = request_bill(request.store, request.business(), guest)
    if paid and not guest["closed_at"]:
        settle(request.store, bill, [{"payment_mode": CASH, "amount": bill["balance_due_amount"]}], date.today().isoformat())
        guest["paid_at_table"] = True
    request.message = "Bill settled" if paid else "Bill requested"
    return {"data": bill["order_id"], "amount": bill["total_amount"]}


@call("J GET bills/pending-settlement")
def pending_bills(request):
    bills, match = request.store["bills"], {"bussiness_id": request.business()["id"], "need_settlement": WAITING}
    (page, limit), count = request.page(20), bills.count(**match)
    return {"bills": [pending_bill(request.store, bill) for bill in bills.page(page, limit, newest_first=True, **match)],
            "page": page, "limit": limit, "total": count, "totalPages": -(-count // limit)}


@call("J PUT bills/settle/{order_id}")
def settle_bill(request):
    store = request.store
    if not (bill := of_business(store, request.business(), find_bill(store, request.text("order_id")))):
        raise Refusal("Bill not found")
    settle(store, bill, objects(request.fields.get("payments"), "payments"), day(request.fields, "payment_date"))
    request.message = "Bill settled"
    return {"received_amount": bill["received_amount"]}


def _guest(request):
    return record_of(request, "guests", "Guest", session_id=whole_number(request.fields, "session_id"))
