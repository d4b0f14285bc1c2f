"""Saving a bill: number, party, rows, stock, totals and money. A refusal at any point takes all of it back."""

from ..areas.program import STATES
from ..areas.settings import invoice_settings
from ..calls import Refusal
from ..parties import WALK_IN
from ..reading import day, number, objects, of_business, whole_number
from ..values import as_text, decimal_text, local_now, money, total
from . import PUBLISHED, PURCHASE, SALE, SALE_RETURN, order_id
from .credit import set_off
from .payments import CASH, METHODS, book_payment, set_paid
from .returns import take_back
from .rows import add_row, read_rows
from .stock_moves import move_stock

KINDS = {SALE: "sale", SALE_RETURN: "sale_return", PURCHASE: "purchase"}  # as the invoice settings name them
NEW = {**dict.fromkeys(["return_status", "due_date", "document_image", "session_id", "extra_data", "last_payment_date",
                        "last_receipt_id"]), "last_paid_amount": "0.00", "need_settlement": 2}


def save_bill(store, business, form, status=PUBLISHED, id=None):
    """The form is the documented BillForm. Only a published bill gets a number and moves stock and money.

    A table's bill brings the id that was reserved for it.
    """
    bill_type, published = whole_number(form, "bill_type"), status == PUBLISHED
    if bill_type not in KINDS:
        raise Refusal("Unknown bill type")
    rows = read_rows(store, business, form)
    original = take_back(store, business, form, rows) if bill_type == SALE_RETURN else None
    id = id or store["bills"].reserve_id()
    bill = store["bills"].add_as(
        id, order_id=order_id(id), **NEW,
        **_number(store, business, KINDS[bill_type], published), **_party(store, business, form),
        **{key: as_text(form.get(key)) for key in ("note", "invoice_number")},
        bussiness_id=business["id"], bill_type=bill_type, status=status, ref_bill_id=original and original["id"],
        is_gst=whole_number(form, "is_gst", 1), gst_type=as_text(form.get("gst_type")) or "cgst_sgst",
        invoice_date=day(form, "invoice_date"),
        invoice_time=as_text(form.get("invoice_time")) or local_now().strftime("%H:%M:00"))
    for row in rows if published else []:
        move_stock(store, bill, row)
    bill.update(totals(form, [add_row(store, bill, row) for row in rows], _crosses_states(business, bill)))
    set_paid(bill, 0)
    amount, method = _paid_at_once(bill, form)
    if published and amount:
        book_payment(store, bill, amount, method, bill["invoice_date"], as_text(form.get("utr")))
    if published and bill_type != PURCHASE:
        set_off(store, {key: bill[key] for key in ("bussiness_id", "party_id")})
    return bill


def _number(store, business, kind, published):
    settings, counter = invoice_settings(store, business), f"{kind}_invoice_counter"
    given = {"invoice_prefix": settings[f"{kind}_prefix"], "invoice_id": settings[counter] if published else None}
    if published:
        settings[counter] += 1
        settings["sale_counter"] = str(settings["sale_invoice_counter"])
    return given


def _party(store, business, form):
    """The bill keeps the party as it is today."""
    party, mobile = None, as_text(form.get("party_mobileno"))
    if id := whole_number(form, "party_id"):
        if not (party := of_business(store, business, store["parties"].get(id))):
            raise Refusal("Party not found")
    elif mobile:
        party = store["parties"].first(bussiness_id=business["id"], contact_number=mobile)
    party = party or {"id": WALK_IN, "party_name": as_text(form.get("party_name")), "contact_number": mobile}
    kept = ("party_name", "contact_number", "gst_number", "pan_number", "address", "party_type")
    return {**{key: party.get(key) for key in kept}, "party_id": party["id"], "party_city": party.get("city"),
            "party_state": next((name for code, name in STATES.items() if str(code) == party.get("state")), None)}


def _crosses_states(business, bill):
    ours, theirs = business["gst_no"], bill["gst_number"]
    return bool(ours and theirs) and ours[:2] != theirs[:2]


def totals(form, rows, crosses_states):
    charges = [_charge(sent) for sent in objects(form.get("extra_charges"), "extra_charges")]
    goods, tax = total(rows, "total_amount"), total(rows + charges, "gst_amount")
    discount, roundoff = number(form, "discount_value"), number(form, "roundoff_amount")
    sign = as_text(form.get("roundoff_type"))
    reckoned = (goods + total(charges, "amount") + total(charges, "gst_amount") - discount
                + (-roundoff if sign == "-" else roundoff))
    igst = tax if crosses_states else 0
    cgst = money((tax - igst) / 2)
    return {"extra_charges": charges, "subtotal": money(goods - total(rows, "gst_amount")), "gst_amount": money(tax),
            "cgst": cgst, "sgst": money(tax - igst - float(cgst)), "igst": money(igst),
            "discount_value": money(discount), "discount_type": as_text(form.get("discount_type")),
            "roundoff_type": sign, "roundoff_amount": money(roundoff),
            "total_amount": money(number(form, "total_amount", max(reckoned, 0)))}


def _charge(sent):
    amount, percent = number(sent, "amount"), number(sent, "gst_pct")
    return {"charge_name": as_text(sent.get("charge_name")) or "", "amount": money(amount),
            "gst_pct": decimal_text(percent), "gst_amount": money(amount * percent / 100)}


def _paid_at_once(bill, form):
    """How much, and by which method."""
    whole = float(bill["total_amount"])
    if bill["bill_type"] == SALE:
        return min(number(form, "received_amount"), whole), whole_number(form, "payment_mode", CASH)
    refund = {name.lower(): id for id, name in METHODS.items()}.get(as_text(form.get("payment_status")))
    return (whole, refund) if bill["bill_type"] == SALE_RETURN and refund else (0, None)
