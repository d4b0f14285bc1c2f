"""Bills. Tables: "bills", "bill_rows" and "payments"; amounts are stored as the texts that clients get."""

SALE, SALE_RETURN, PURCHASE, PURCHASE_RETURN = 1, 2, 3, 4
PUBLISHED, DRAFT, CANCELLED = "1", "2", "3"


def find_bill(store, key):
    """By id or by order id."""
    return store["bills"].get(key) or store["bills"].first(order_id=str(key))


def order_id(bill_id):
    return f"ORD-{bill_id:06}"
