"""Saving a bill and reading it back."""

from ..bills import CANCELLED, PUBLISHED, SALE, find_bill
from ..bills.records import bill_line, bill_record, invoice
from ..bills.saving import save_bill
from ..calls import Refusal, call
from ..reading import of_business, whole_number


@call("M POST bills/save")
def save(request):
    bill = save_bill(request.store, request.business("bussiness_id"), request.fields)
    if "document_image" in request.files:  # last, because no refusal takes a file back
        bill["document_image"] = request.keep_picture("bills", "document_image")
    request.message = "Bill saved"
    return bill["id"]


def _newest(request, number, size, match):
    """A page of the list. Some servers sort it by date."""
    bills = request.store["bills"]
    if not request.server.controls.sort_bills_by_date:
        return bills.page(number, size, newest_first=True, **match)
    by_date = sorted(bills.all(**match), key=lambda bill: (str(bill["invoice_date"]), bill["id"]), reverse=True)
    return by_date[(number - 1) * size:number * size]


@call("J GET bills")
def bill_list(request):
    store, business = request.store, request.business()
    match = {"bussiness_id": business["id"]}
    if of_party := request.text("party_id"):
        of_business(store, business, store["parties"].get(of_party))
        match |= {"party_id": whole_number(request.fields, "party_id"), "status": [PUBLISHED, CANCELLED]}
    if types := request.ids("bill_type"):
        match["bill_type"] = types
    page, limit = request.page(20)
    count = store["bills"].count(**match)
    return {"bills": [bill_line(business, bill, money_side=bool(of_party))
                      for bill in _newest(request, page, limit, match)],
            "page": page, "limit": limit, "total": count, "totalPages": -(-count // limit)}


@call("J GET bills/getbill/{key}")
def get_bill(request):
    if not (bill := find_bill(request.store, request.text("key"))):
        raise Refusal("Bill not found")
    return {"bill": bill_record(request.store, request.own("businesses", bill["bussiness_id"]), bill)}


@call("M POST bussiness/invoice_list")
def invoice_list(request):
    business = request.business("bussiness_id")
    sales = request.store["bills"].page(1, 1000, newest_first=True, bussiness_id=business["id"], bill_type=SALE)
    return [invoice(bill) for bill in sales]
