"""Money that comes in or goes out after a bill was saved, and the account of a party."""

from ..bills import PUBLISHED, PURCHASE, PURCHASE_RETURN, SALE, SALE_RETURN
from ..bills.payments import book_payment
from ..calls import Refusal, call
from ..reading import day, number, objects, of_business, whole_number
from ..restaurant.billing import close_if_paid
from ..values import money, total

IN_THE_LEDGER = {SALE: ("sale", "sale_invoice_count"), SALE_RETURN: ("sale_return", "sale_return_count"),
                 PURCHASE: ("purchase", "purchase_invoice_count"),
                 PURCHASE_RETURN: ("purchase_return", "purchase_return_count")}


@call("M POST bills/payment/add")
def add_payment(request):
    store, form = request.store, request.fields
    paid_on = day({"payment_date": request.needed("payment_date").replace("/", "-")}, "payment_date")
    if not (payments := objects(form.get("payments"), "payments")):
        raise Refusal("There is nothing to pay")
    businesses = set()
    for payment in payments:
        if not (bill := store["bills"].get(whole_number(payment, "bill_id"))):
            raise Refusal("Bill not found")
        businesses.add(request.own("businesses", bill["bussiness_id"])["id"])
        if len(businesses) > 1:
            raise Refusal("These bills belong to different businesses")
        if bill["status"] != PUBLISHED:
            raise Refusal("A draft or a cancelled bill can't be paid")
        amount = float(money(number(payment, "amount")))
        if not 0 < amount <= float(bill["balance_due_amount"]):
            raise Refusal(f"The amount must be above 0 and at most the balance of {bill['balance_due_amount']}")
        book_payment(store, bill, amount, whole_number(form, "payment_mode"), paid_on, request.text("utr"),
                     request.text("note"))
        close_if_paid(store, bill)
    request.message = "Payment added"


@call("J GET bills/payment/list")
def payment_list(request):
    store = request.store
    payments = store["payments"].page(*request.page(20), newest_first=True, **_of_party(request, "business_id"))
    return {"payments": [{**payment, "order_id": store["bills"].get(payment["bill_id"])["order_id"]}
                         for payment in payments]}


@call("J GET bills/getledger")
def ledger(request):
    match, sums = _of_party(request, "bussiness_id"), {}
    for bill_type, (name, count) in IN_THE_LEDGER.items():
        bills = request.store["bills"].all(**match, bill_type=bill_type, status=PUBLISHED)
        sums |= {f"total_{name}_amount": money(total(bills, "total_amount")),
                 f"total_{name}_due": money(total(bills, "due_amount")), count: len(bills)}
    return {"ledger": sums}


def _of_party(request, business_key):
    """The match for its bills and payments. Business "0" stands for all of the account's."""
    store = request.store
    party = store["parties"].get(request.needed("party_id"))
    if request.text(business_key) == "0":
        businesses = store["businesses"].all(user_id=request.user["id"])
    else:
        businesses = [request.business(business_key)]
        of_business(store, businesses[0], party)
    return {"bussiness_id": [business["id"] for business in businesses],
            "party_id": whole_number(request.fields, "party_id")}
