"""The reports. Each is made of the published bills of one type in a period, the oldest first."""

from collections import defaultdict

from ..values import total

LISTED = 10  # of the best and of the newest


def whole(number):
    """Half goes up."""
    return int((number + 0.5) // 1)


def rounded(rows, key):
    return whole(total(rows, key))


def percent(part, of):
    return whole(100 * part / of) if of else 0


def rows_of(store, bills):
    return [row for bill in bills for row in store["bill_rows"].all(bill_id=bill["id"])]


def payments_of(store, bills):
    return [payment for bill in bills for payment in store["payments"].all(bill_id=bill["id"])]


def product_count(rows):
    return len({row["stock_id"] for row in rows})


def largest_first(rows, name_of):
    """Pairs of a name and its bills or rows, by their total amount."""
    groups = defaultdict(list)
    for row in rows:
        groups[name_of(row)].append(row)
    return sorted(groups.items(), key=lambda group: -total(group[1], "total_amount"))


def newest(bills):
    return sorted(bills, key=lambda bill: (bill["invoice_date"], bill["invoice_time"], bill["id"]), reverse=True)[:LISTED]


def bill_number(bill):
    return f"{bill['invoice_prefix']}{bill['invoice_id']}"


def party_name(bill):
    return bill["party_name"] or "Cash"


def payment_mode(store, bill):
    """That of its last payment."""
    last = store["payments"].get(bill["last_receipt_id"])
    return last["payment_mode"] if last else "Credit"


def state_to_read(bills):
    if total(bills, "due_amount") <= 0:
        return "Fully Paid"
    return "Partially Paid" if total(bills, "paid_amount") else "Due"


def entry(bill):
    """What all lists of recent bills tell."""
    return {"invoice_date": bill["invoice_date"], "invoice_time": bill["invoice_time"],
            "contact_number": bill["contact_number"] or "", "payment_status": state_to_read([bill]),
            **{key: whole(float(bill[key])) for key in ("total_amount", "paid_amount", "due_amount")}}
