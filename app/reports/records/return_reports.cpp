/*
 * Ties the records of the two return reports, of sales and of purchases, to their keys in the
 * server's JSON. SaleReturnReportData and PurchaseReturnReportData are the outermost; each names a
 * summary, a stock record and lists whose entries have their own fields methods. The two reports
 * look alike but differ in many keys, so a key shouldn't be carried over from one to the other.
 */
#include "reports/records/return_reports.h"

// Serves the entries of both reports, so a key changed here changes in both.
void ReturnReasonBreakdown::fields(Fields &json)
{
    json("reason", reason);
    json.figure("amount", amount);
    json.figure("quantity", quantity);
    // Counted out of 100; breakdownRow clamps it before use, so nothing is corrected here.
    json.figure("percentage", percentage);
}

void SaleReturnSummary::fields(Fields &json)
{
    json.figure("total_returned_value", totalReturnedValue);
    json.figure("total_vouchers", totalVouchers);
    json.figure("cash_refunded", cashRefunded);
    json.figure("credit_notes_issued", creditNotesIssued);
}

// Only the sale side splits its stock by what became of the goods; PurchaseReturnStock has other
// keys.
void SaleReturnStock::fields(Fields &json)
{
    json.figure("restocked_units", restockedUnits);
    json.figure("damaged_scrap_units", damagedScrapUnits);
}

// The return and the sale it belongs to have separate ids. Total, paid, refunded and due amounts
// are each read from their own key, and none is worked out from the others.
void SaleRecentReturnEntry::fields(Fields &json)
{
    json("return_bill_id", returnBillId);
    json("return_invoice_number", returnInvoiceNumber);
    json("original_bill_id", originalBillId);
    json("customer_name", customerName);
    json("contact_number", contactNumber);
    json("invoice_date", invoiceDate);
    json("invoice_time", invoiceTime);
    json.figure("total_amount", totalAmount);
    json.figure("paid_amount", paidAmount);
    json.figure("refund_amount", refundAmount);
    json("payment_mode", paymentMode);
    json.figure("due_amount", dueAmount);
    json("payment_status", paymentStatus);
    json.figure("total_return_qty", totalReturnQty);
    json.figure("total_products", totalProducts);
    json("return_reason", returnReason);
}

void SaleReturnReportData::fields(Fields &json)
{
    json.figure("summary", summary);
    json.figure("stock", stock);
    // The key says "reason" here and "reasons" in the purchase report. Making the two alike would
    // leave one of the lists unread.
    json.figure("return_reason_breakdown", returnReasonBreakdown);
    json.figure("recent_return_entries", recentReturnEntries);
}

void PurchaseReturnSummary::fields(Fields &json)
{
    json.figure("total_purchase_returned", totalPurchaseReturned);
    json.figure("total_debit_notes", totalDebitNotes);
    json.figure("vendor_credit", vendorCredit);
    json.figure("pending_claim", pendingClaim);
}

void PurchaseReturnStock::fields(Fields &json)
{
    json.figure("outward_stock", outwardStock);
    json.figure("total_products", totalProducts);
}

// The key is a bare "total", which has a meaning only inside the debit_vouchers object.
void DebitVouchers::fields(Fields &json)
{
    json.figure("total", total);
    json.figure("vendors_claimed", vendorsClaimed);
}

// Here the return's own number comes as debit_note_number, not as return_invoice_number, and the
// number of the original invoice comes along too.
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
    json.figure("total_amount", totalAmount);
    json.figure("paid_amount", paidAmount);
    json.figure("due_amount", dueAmount);
    json("payment_status", paymentStatus);
    json.figure("total_products", totalProducts);
    json.figure("total_qty", totalQty);
    json("return_reason", returnReason);
    json("status_label", statusLabel);
}

// Has debit_vouchers as a third single record, which the sale report lacks.
void PurchaseReturnReportData::fields(Fields &json)
{
    json.figure("summary", summary);
    json.figure("stock", stock);
    json.figure("debit_vouchers", debitVouchers);
    json.figure("return_reasons_breakdown", returnReasonsBreakdown);
    json.figure("recent_return_entries", recentReturnEntries);
}
