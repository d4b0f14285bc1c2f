"""The documented record PurchaseReport."""

from . import (LISTED, bill_number, entry, largest_first, newest, party_name, payment_mode, product_count, rounded,
               rows_of, state_to_read)


def purchase_report(store, bills):
    rows = rows_of(store, bills)
    return {
        "summary": {"total_transactions": len(bills), "total_purchases": rounded(bills, "total_amount"),
                    "pending_dues": rounded(bills, "due_amount"), "stock_received": rounded(rows, "base_qty"),
                    "total_products": product_count(rows), "input_tax": rounded(bills, "gst_amount")},
        "top_vendors": [
            {"vendor_id": id, "vendor_name": party_name(bought[-1]), "gst_number": bought[-1]["gst_number"],
             "purchase_bills": len(bought), "total_purchase": rounded(bought, "total_amount"),
             "paid_amount": rounded(bought, "paid_amount"), "due_amount": rounded(bought, "due_amount"),
             "payment_status": state_to_read(bought)}
            for id, bought in largest_first(bills, lambda bill: bill["party_id"])[:LISTED]],
        "recent_purchase_bills": [
            {**entry(bill), "bill_id": bill["id"], "invoice_number": bill["invoice_number"] or bill_number(bill),
             "vendor_name": party_name(bill), "gst_number": bill["gst_number"],
             "payment_mode": payment_mode(store, bill), "total_items": product_count(rows_of(store, [bill]))}
            for bill in newest(bills)]}
