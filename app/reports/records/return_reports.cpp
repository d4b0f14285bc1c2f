#include "reports/records/return_reports.h"
#include "reports/records/figure.h"

void ReturnReasonBreakdown::fields(Fields &json)
{
    json("reason", reason);
    figure(json, "amount", amount);
    figure(json, "quantity", quantity);
    figure(json, "percentage", percentage);
}

void SaleReturnSummary::fields(Fields &json)
{
    figure(json, "total_returned_value", totalReturnedValue);
    json("total_vouchers", totalVouchers);
    figure(json, "cash_refunded", cashRefunded);
    figure(json, "credit_notes_issued", creditNotesIssued);
}

void SaleReturnStock::fields(Fields &json)
{
    figure(json, "restocked_units", restockedUnits);
    figure(json, "damaged_scrap_units", damagedScrapUnits);
}

void SaleRecentReturnEntry::fields(Fields &json)
{
    json("return_bill_id", returnBillId);
    json("return_invoice_number", returnInvoiceNumber);
    json("original_bill_id", originalBillId);
    json("customer_name", customerName);
    json("contact_number", contactNumber);
    json("invoice_date", invoiceDate);
    json("invoice_time", invoiceTime);
    figure(json, "total_amount", totalAmount);
    figure(json, "paid_amount", paidAmount);
    figure(json, "refund_amount", refundAmount);
    json("payment_mode", paymentMode);
    figure(json, "due_amount", dueAmount);
    json("payment_status", paymentStatus);
    figure(json, "total_return_qty", totalReturnQty);
    json("total_products", totalProducts);
    json("return_reason", returnReason);
}

void SaleReturnReportData::fields(Fields &json)
{
    figure(json, "summary", summary);
    figure(json, "stock", stock);
    figure(json, "return_reason_breakdown", returnReasonBreakdown);
    figure(json, "recent_return_entries", recentReturnEntries);
}

void PurchaseReturnSummary::fields(Fields &json)
{
    figure(json, "total_purchase_returned", totalPurchaseReturned);
    json("total_debit_notes", totalDebitNotes);
    figure(json, "vendor_credit", vendorCredit);
    figure(json, "pending_claim", pendingClaim);
}

void PurchaseReturnStock::fields(Fields &json)
{
    figure(json, "outward_stock", outwardStock);
    json("total_products", totalProducts);
}

void DebitVouchers::fields(Fields &json)
{
    json("total", total);
    json("vendors_claimed", vendorsClaimed);
}

void PurchaseRecentReturnEntry::fields(Fields &json)
{
    json("return_bill_id", returnBillId);
    json("debit_note_number", debitNoteNumber);
    json("original_bill_id", originalBillId);
    json("original_invoice_number", originalInvoiceNumber);
    json("vendor_id", vendorId);
    json("vendor_name", vendorName);
    json("contact_number", contactNumber);
    json("gst_number", gstNumber);
    json("invoice_date", invoiceDate);
    json("invoice_time", invoiceTime);
    figure(json, "total_amount", totalAmount);
    figure(json, "paid_amount", paidAmount);
    figure(json, "due_amount", dueAmount);
    json("payment_status", paymentStatus);
    json("total_products", totalProducts);
    figure(json, "total_qty", totalQty);
    json("return_reason", returnReason);
    json("status_label", statusLabel);
}

void PurchaseReturnReportData::fields(Fields &json)
{
    figure(json, "summary", summary);
    figure(json, "stock", stock);
    figure(json, "debit_vouchers", debitVouchers);
    figure(json, "return_reasons_breakdown", returnReasonsBreakdown);
    figure(json, "recent_return_entries", recentReturnEntries);
}
