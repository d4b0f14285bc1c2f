"""The figures of a business's dashboard."""

from collections import Counter
from datetime import date, timedelta

from ..calls import call
from ..values import total


@call("J GET bussiness/billing_analytics/{business id}")
def billing_analytics(request):
    business, store = request.business(), request.store
    sales = store["bills"].all(bussiness_id=business["id"], bill_type=1, status="1")
    received = store["payments"].all(bussiness_id=business["id"], transaction_type="credit")
    low_stock = store["stock"].all(shop_id=business["id"], is_low_stock=1)
    today = date.today()
    this_month = [bill for bill in sales if bill["invoice_date"] >= today.replace(day=1).isoformat()]
    open_bills = [bill for bill in sales if float(bill["due_amount"]) > 0]
    visits = Counter(bill["party_id"] for bill in sales if bill["party_id"])
    returned = sum(count > 1 for count in visits.values())
    last_days = [(today - timedelta(days=ago)).isoformat() for ago in range(6, -1, -1)]
    return {
        "monthly_ledger": {"total_invoices": len(this_month), "total_sale": total(this_month, "total_amount"),
                           "total_pending_amount": total(this_month, "due_amount")},
        "total_products": store["stock"].count(shop_id=business["id"]),
        "total_borrow": total(open_bills, "due_amount"),
        "customer_retention": {"repeat_customers_percent": round(100 * returned / len(visits), 1) if visits else 0,
                               "repeat_count": returned, "total_unique_customers": len(visits)},
        "graph": [{"date": day,
                   "new_udhaar": total((bill for bill in sales if bill["invoice_date"] == day), "due_amount"),
                   "cash_received": total((entry for entry in received if entry["payment_date"] == day), "amount")}
                  for day in last_days],
        "service_log": [],
        "low_stock_alerts": [{"stock_id": row["id"], "qty_on_hand": row["qty"],
                              "low_stock_alert": row["low_stock_alert"], "product_name": row["product_name"],
                              "variant_name": row["variant_name"] or ""} for row in low_stock],
        "pending_list": [{"bill_id": bill["id"], "invoice_date": bill["invoice_date"],
                          "total_amount": float(bill["total_amount"]), "due_amount": float(bill["due_amount"]),
                          "payment_status": bill["payment_status"],
                          "days_pending": (today - date.fromisoformat(bill["invoice_date"])).days,
                          "name": bill["party_name"] or "Cash", "mobile": bill["contact_number"] or ""}
                         for bill in open_bills]}
