"""The documented records SaleReturnReport and PurchaseReturnReport."""

from ..values import total
from . import (bill_number, entry, largest_first, newest, party_name, payment_mode, percent, product_count, rounded,
               rows_of, whole)


def sale_return_report(store, bills):
    return {
        "summary": {"total_returned_value": rounded(bills, "total_amount"), "total_vouchers": len(bills),
                    "cash_refunded": rounded(bills, "paid_amount"),
                    "credit_notes_issued": whole(total(bills, "total_amount") - total(bills, "paid_amount"))},
        "stock": {"restocked_units": rounded(rows_of(store, bills), "base_qty"), "damaged_scrap_units": 0},
        "return_reason_breakdown": _reasons(store, bills),
        "recent_return_entries": [
            {**_entry(store, bill), "return_invoice_number": bill_number(bill), "customer_name": party_name(bill),
             "refund_amount": rounded([bill], "paid_amount"), "payment_mode": payment_mode(store, bill),
             "total_return_qty": _quantity(store, [bill])} for bill in newest(bills)]}


def purchase_return_report(store, bills):
    rows = rows_of(store, bills)
    return {
        "summary": {"total_purchase_returned": rounded(bills, "total_amount"), "total_debit_notes": len(bills),
                    "vendor_credit": rounded(bills, "paid_amount"), "pending_claim": rounded(bills, "due_amount")},
        "stock": {"outward_stock": rounded(rows, "base_qty"), "total_products": product_count(rows)},
        "debit_vouchers": {"total": len(bills), "vendors_claimed": len({bill["party_id"] for bill in bills})},
        "return_reasons_breakdown": _reasons(store, bills),
        "recent_return_entries": [
            {**_entry(store, bill), "debit_note_number": bill_number(bill), "vendor_id": bill["party_id"],
             "original_invoice_number": bill_number(store["bills"].get(bill["ref_bill_id"])),
             "vendor_name": party_name(bill), "gst_number": bill["gst_number"], "total_qty": _quantity(store, [bill]),
             "status_label": "Pending" if float(bill["due_amount"]) else "Settled"} for bill in newest(bills)]}


def _reason(bill):
    return bill["note"] or "Other"


def _quantity(store, bills):
    return rounded(rows_of(store, bills), "base_qty")


def _reasons(store, bills):
    return [{"reason": reason, "amount": rounded(returned, "total_amount"), "quantity": _quantity(store, returned),
             "percentage": percent(total(returned, "total_amount"), total(bills, "total_amount"))}
            for reason, returned in largest_first(bills, _reason)]


def _entry(store, bill):
    return {**entry(bill), "return_bill_id": bill["id"], "original_bill_id": bill["ref_bill_id"],
            "total_products": product_count(rows_of(store, [bill])), "return_reason": _reason(bill)}
