"""The documented record SaleReport."""

from ..bills.payments import METHODS
from ..categories import SUB_CATEGORIES
from ..values import total
from . import LISTED, largest_first, payments_of, percent, rounded, rows_of, whole

SHIFTS = [("Morning", "00", "12"), ("Afternoon", "12", "17"), ("Evening", "17", "24")]  # from and before which hour


def sale_report(store, bills):
    rows, payments = rows_of(store, bills), payments_of(store, bills)
    profit = total(bills, "subtotal") - total(bills, "discount_value") - sum(_cost(store, row) for row in rows)
    shifts = {name: [bill for bill in bills if start <= bill["invoice_time"] < end] for name, start, end in SHIFTS}
    return {
        "summary": {"total_transactions": len(bills), "total_gross_sales": rounded(bills, "total_amount"),
                    "total_tax": rounded(bills, "gst_amount"), "total_discount": rounded(bills, "discount_value"),
                    "received_amount": rounded(bills, "paid_amount"), "customer_due": rounded(bills, "due_amount"),
                    "net_profit": whole(profit)},
        "payment_mode_breakdown": {"other": 0, **{
            name.lower(): rounded((paid for paid in payments if paid["payment_mode_id"] == id), "amount")
            for id, name in METHODS.items()}},
        "payment_shift_breakdown": [
            {"shift": name, "amount": rounded(sold, "total_amount"), "transaction_count": len(sold)}
            for name, sold in shifts.items() if bills],
        "top_categories": [
            {"category_name": name, "items_sold": rounded(sold, "base_qty"), "amount": rounded(sold, "total_amount"),
             "percentage": percent(total(sold, "total_amount"), total(rows, "total_amount"))}
            for name, sold in largest_first(rows, lambda row: _category(store, row))[:LISTED]],
        "top_products": [
            {"product_name": sold[-1]["product_name"], "qty_sold": rounded(sold, "base_qty"),
             "total_amount": rounded(sold, "total_amount")}
            for _, sold in largest_first(rows, lambda row: row["stock_id"])[:LISTED]]}


def _cost(store, row):
    """Without tax, at today's purchase price."""
    product = store["stock"].get(row["stock_id"])
    return row["base_qty"] * product["units"][0]["purchase_price"] / (1 + float(row["gst_pct"]) / 100) if product else 0


def _category(store, row):
    if not (product := store["stock"].get(row["stock_id"])):
        return "Other"
    if link := store["menu_products"].first(product_id=product["product_id"]):
        return store["menu_labels"].get(link["menu_id"])["label_name"]
    return SUB_CATEGORIES.get(product["sub_category_id"], (None, "Other"))[1]
