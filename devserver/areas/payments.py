"""Money that comes in or goes out after a bill was saved."""

from ..bills import PUBLISHED
from ..bills.payments import book_payment
from ..calls import Refusal, call
from ..reading import day, number, objects, whole_number
from ..restaurant.billing import close_if_paid
from ..values import money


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
