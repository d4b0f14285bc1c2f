"""Customers and suppliers, and what is open with them."""

from collections import defaultdict

from ..bills import PUBLISHED, PURCHASE, SALE
from ..calls import Refusal, call
from ..parties import WALK_IN, add_party, party_record
from ..reading import number, of_business
from ..values import money, now, total


@call("M POST bussiness/party/list")
def party_list(request):
    store = request.store
    businesses = [request.business()] if request.text("business_id") else store["businesses"].all(
        user_id=request.user["id"])
    parties = store["parties"].all(bussiness_id=[business["id"] for business in businesses])
    return {"total": len(parties), "data": [party_record(store, party) for party in parties]}


@call("M POST bussiness/party/save")
def save_party(request):
    store, business = request.store, request.business("bussiness_id")
    if not request.text("party_name"):
        raise Refusal("Enter the name of the party")
    sent = {key: request.text(key) or None
            for key in ("party_name", "contact_number", "pincode", "address", "gst_number")}
    sent |= {key: money(number(request.fields, key)) for key in ("credit_limit", "opening_balance")}
    sent["state"] = request.text("state") or ""
    if id := request.text("id"):
        if not (party := of_business(store, business, store["parties"].get(id))):
            raise Refusal("Party not found")
        party.update(sent, updatedAt=now())
        request.message = "Party updated"
    else:
        party = add_party(store, business, **sent)
        request.message = "Party added"
    return {"id": party["id"]}


@call("M POST bussiness/party/due-list")
def due_list(request):
    open_bills = defaultdict(list)
    for bill in request.store["bills"].all(bussiness_id=request.business("bussiness_id")["id"], status=PUBLISHED,
                                           bill_type=[SALE, PURCHASE], payment_status=["due", "partial"]):
        open_bills[bill["party_id"]].append(bill)
    open_bills.pop(WALK_IN, None)
    shown = ("id", "party_name", "contact_number", "party_type", "city", "state", "bussiness_id")
    parties = [request.store["parties"].get(id) for id in sorted(open_bills)]
    return {"total": len(parties), "data": [
        {**{key: party[key] for key in shown}, "total_due": money(total(open_bills[party["id"]], "due_amount")),
         "pending_bills_count": len(open_bills[party["id"]])} for party in parties]}


@call("J GET tessam/defaulter/market_check")
def defaulter_check(request):
    phone = request.needed("phone")
    marked_by = {mark["user_id"] for mark in request.store["defaulters"].all(phone=phone)}
    return {phone: {"self": request.user["id"] in marked_by, "market": bool(marked_by - {request.user["id"]})}}
