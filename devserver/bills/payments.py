"""Money that is booked on a bill."""

from ..calls import Refusal
from ..values import money, now
from . import PURCHASE_RETURN, SALE

METHODS = {1: "Cash", 2: "UPI", 3: "Card", 4: "Bank", 5: "Online"}
CASH = 1
UNUSED = dict.fromkeys(["income_expense_category_id", "attachment", "expense_group_id", "paid_by_member_id", "split_type"])


def set_paid(bill, paid):
    due = money(float(bill["total_amount"]) - paid - float(bill.get("set_off", 0)))
    bill.update(paid_amount=money(paid), received_amount=money(paid), due_amount=due, balance_due_amount=due,
                payment_status="paid" if float(due) <= 0 else "partial" if paid else "due")


def book_payment(store, bill, amount, method, day, utr=None, remark=None):
    if method not in METHODS:
        raise Refusal("Unknown payment method")
    comes_in = bill["bill_type"] in (SALE, PURCHASE_RETURN)
    payment = store["payments"].add(
        bill_id=bill["id"], party_id=bill["party_id"], bussiness_id=bill["bussiness_id"], amount=money(amount),
        total_amount=money(amount), payment_mode=METHODS[method], payment_mode_id=method, payment_date=day, utr=utr,
        remark=remark, transaction_type="credit" if comes_in else "debit", reference_type="bill",
        status="1", **UNUSED)
    set_paid(bill, float(bill["paid_amount"]) + float(payment["amount"]))
    bill.update(last_paid_amount=payment["amount"], last_payment_date=payment["createdAt"],
                last_receipt_id=payment["id"], updatedAt=now())
    return payment
