"""What a guest orders, ticket by ticket, and how far the kitchen is with it."""

from ..areas.settings import till_setting
from ..calls import Refusal
from ..reading import number, of_business, whole_number
from ..values import as_text, decimal_text, local_now, money, now
from . import CANCELLED, PLACED
from .guests import refuse_once_billed

ORDERS_MAY_BE_DELETED = 8


def send_ticket(store, business, guest, items, note=None):
    """The items are documented KotLines. Returns their ticket: the earlier one if all of them are stored already."""
    by_key = {as_text(item.get("client_item_id")): item for item in items}
    if not items:
        raise Refusal("Add at least one item")
    if None in by_key:
        raise Refusal("client_item_id is missing")
    stored = store["kitchen_lines"].all(business_id=business["id"], client_item_id=list(by_key))
    for line in stored:
        del by_key[line["client_item_id"]]
    if not by_key:
        return store["tickets"].get(stored[-1]["kot_batch_id"])
    refuse_once_billed(guest)
    today = {"business_id": business["id"], "day": local_now().date().isoformat()}
    ticket = store["tickets"].add(**today, kot_number=store["tickets"].count(**today) + 1, note=note)
    guest["bill_id"] = guest["bill_id"] or store["bills"].reserve_id()
    for key, item in by_key.items():
        store["kitchen_lines"].add(
            **_dish(store, business, item), client_item_id=key, business_id=business["id"], guest_id=guest["id"],
            bill_id=guest["bill_id"], kitchen_status=PLACED, description=note, kot_batch_id=ticket["id"],
            kot_batch_code=f"KOT-{ticket['kot_number']}", kot_batch_description=note,
            kot_batch_created_at=ticket["createdAt"], createdAt=ticket["createdAt"])
    return ticket


def _dish(store, business, item):
    """A product that was deleted meanwhile, or has no stock id, is taken as sent."""
    stock_id, qty, rate = whole_number(item, "stock_id"), number(item, "qty"), number(item, "rate")
    if not ((stock_id or as_text(item.get("product_name"))) and round(qty, 6)):
        raise Refusal("An item needs a product and a quantity")
    product = of_business(store, business, store["stock"].get(stock_id), "shop_id") or {}
    tax = float(product.get("gst_percent", 0))
    return {"stock_id": stock_id, "product_name": as_text(item.get("product_name")) or product.get("product_name", ""),
            "variant_name": as_text(item.get("variant_name")), "unit_id": whole_number(item, "unit_id", None),
            "sku": product.get("sku"), "hsn_code": product.get("hsn"), "qty": decimal_text(qty),
            "rate": decimal_text(rate), "gst_pct": decimal_text(tax), "gst_amount": money(qty * rate * tax / (100 + tax)),
            "total_amount": money(qty * rate), "imei_id": None, "batch_id": None,
            "iskot_allow": whole_number(item, "iskot_allow")}


def set_kitchen_status(store, business, line, status):
    """A cancelled line stays so: the cook who moves it on has not heard of it yet."""
    if line["kitchen_status"] == CANCELLED:
        return
    if status == CANCELLED:
        refuse_unless_deletable(store, business)
        refuse_once_billed(store["guests"].get(line["guest_id"]))  # this changes the total
    line.update(kitchen_status=status, updatedAt=now())


def refuse_unless_deletable(store, business):
    if not till_setting(store, business, ORDERS_MAY_BE_DELETED):
        raise Refusal("Kitchen orders may not be deleted")


def lines_to_pay(store, guest):
    return [line for line in store["kitchen_lines"].all(guest_id=guest["id"]) if line["kitchen_status"] != CANCELLED]


def kitchen_status(lines):
    """Of a bill. Cancelled is the highest state, so it is the lowest only when all lines have it."""
    return min(line["kitchen_status"] for line in lines)
