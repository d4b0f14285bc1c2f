/*
 * Ties each member of the purchase report's records to its key in the server's JSON.
 * PurchaseReportData holds the summary and the two lists, whose records have their own fields
 * methods. The keys are agreed with the server, so a member can be renamed freely but a key
 * cannot.
 */
#include "reports/records/purchase_report.h"

void PurchaseReportSummary::fields(Fields &json)
{
    json.figure("total_transactions", totalTransactions);
    json.figure("total_purchases", totalPurchases);
    json.figure("pending_dues", pendingDues);
    json.figure("stock_received", stockReceived);
    json.figure("total_products", totalProducts);
    json.figure("input_tax", inputTax);
}

// Amounts and counts go through figure, ids and texts through the plain call. The status may stay
// empty; vendorRow then judges by due_amount.
void TopVendor::fields(Fields &json)
{
    json("vendor_id", vendorId);
    json("vendor_name", vendorName);
    json("gst_number", gstNumber);
    json.figure("purchase_bills", purchaseBills);
    json.figure("total_purchase", totalPurchase);
    json.figure("paid_amount", paidAmount);
    json.figure("due_amount", dueAmount);
    json("payment_status", paymentStatus);
}

void RecentPurchaseBill::fields(Fields &json)
{
    json("bill_id", billId);
    json("invoice_number", invoiceNumber);
    json("invoice_date", invoiceDate);
    json("invoice_time", invoiceTime);
    json("vendor_name", vendorName);
    json("contact_number", contactNumber);
    json("gst_number", gstNumber);
    json.figure("total_amount", totalAmount);
    json.figure("paid_amount", paidAmount);
    json("payment_mode", paymentMode);
    json.figure("due_amount", dueAmount);
    json("payment_status", paymentStatus);
    json.figure("total_items", totalItems);
}

// Records and lists that hold figures go through figure as well, not only the single numbers.
void PurchaseReportData::fields(Fields &json)
{
    json.figure("summary", summary);
    json.figure("top_vendors", topVendors);
    json.figure("recent_purchase_bills", recentPurchaseBills);
}
