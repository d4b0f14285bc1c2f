#include "reports/records/purchase_report.h"
#include "reports/records/figure.h"

void PurchaseReportSummary::fields(Fields &json)
{
    json("total_transactions", totalTransactions);
    figure(json, "total_purchases", totalPurchases);
    figure(json, "pending_dues", pendingDues);
    figure(json, "stock_received", stockReceived);
    json("total_products", totalProducts);
    figure(json, "input_tax", inputTax);
}

void TopVendor::fields(Fields &json)
{
    json("vendor_id", vendorId);
    json("vendor_name", vendorName);
    json("gst_number", gstNumber);
    json("purchase_bills", purchaseBills);
    figure(json, "total_purchase", totalPurchase);
    figure(json, "paid_amount", paidAmount);
    figure(json, "due_amount", dueAmount);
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
    figure(json, "total_amount", totalAmount);
    figure(json, "paid_amount", paidAmount);
    json("payment_mode", paymentMode);
    figure(json, "due_amount", dueAmount);
    json("payment_status", paymentStatus);
    figure(json, "total_items", totalItems);
}

void PurchaseReportData::fields(Fields &json)
{
    figure(json, "summary", summary);
    figure(json, "top_vendors", topVendors);
    figure(json, "recent_purchase_bills", recentPurchaseBills);
}
