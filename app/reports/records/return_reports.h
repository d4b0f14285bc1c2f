/*
 * Holds the figures of the sale return and the purchase return report as the server sends them.
 * Each has an outermost record with a summary, a stock record, a list of reasons and a list of
 * recent returns, and the two share only the record of a reason. Numbers start at 0 and texts
 * empty, so a record that nothing has filled is still readable.
 */
#pragma once
#include "server/record.h"

// In both reports, though under another key in each.
struct ReturnReasonBreakdown : Record<ReturnReasonBreakdown> {
    QString reason;
    double amount = 0;
    double quantity = 0;
    // Out of 100, not a fraction: breakdownRow makes a bar of 0.25 from 25.
    double percentage = 0;

    void fields(Fields &json);
};

struct SaleReturnSummary : Record<SaleReturnSummary> {
    double totalReturnedValue = 0;
    int totalVouchers = 0;
    double cashRefunded = 0;
    double creditNotesIssued = 0;

    void fields(Fields &json);
};

// Units are doubles, so goods sold by weight or length can come back in part.
struct SaleReturnStock : Record<SaleReturnStock> {
    double restockedUnits = 0;
    double damagedScrapUnits = 0;

    void fields(Fields &json);
};

// returnRow shows the customer, total, date, status, mode and reason; the ids and the other
// amounts are not on the page.
struct SaleRecentReturnEntry : Record<SaleRecentReturnEntry> {
    int returnBillId = 0;
    QString returnInvoiceNumber;
    int originalBillId = 0;
    QString customerName;
    QString contactNumber;
    // May be invalid, in which case its text is empty.
    QDate invoiceDate;
    QString invoiceTime;
    double totalAmount = 0;
    double paidAmount = 0;
    double refundAmount = 0;
    // This and paymentStatus become pills, and either may be empty.
    QString paymentMode;
    double dueAmount = 0;
    QString paymentStatus;
    double totalReturnQty = 0;
    int totalProducts = 0;
    QString returnReason;

    void fields(Fields &json);
};

struct SaleReturnReportData : Record<SaleReturnReportData> {
    SaleReturnSummary summary;
    SaleReturnStock stock;
    QList<ReturnReasonBreakdown> returnReasonBreakdown;
    QList<SaleRecentReturnEntry> recentReturnEntries;

    void fields(Fields &json);
};

struct PurchaseReturnSummary : Record<PurchaseReturnSummary> {
    double totalPurchaseReturned = 0;
    int totalDebitNotes = 0;
    double vendorCredit = 0;
    double pendingClaim = 0;

    void fields(Fields &json);
};

struct PurchaseReturnStock : Record<PurchaseReturnStock> {
    double outwardStock = 0;
    int totalProducts = 0;

    void fields(Fields &json);
};

// Both are whole counts and not amounts of money.
struct DebitVouchers : Record<DebitVouchers> {
    int total = 0;
    int vendorsClaimed = 0;

    void fields(Fields &json);
};

// Differs from the sale entry in more than the vendor: it has no payment mode and no refund
// amount, but the number of the original invoice.
struct PurchaseRecentReturnEntry : Record<PurchaseRecentReturnEntry> {
    int returnBillId = 0;
    QString debitNoteNumber;
    int originalBillId = 0;
    QString originalInvoiceNumber;
    int vendorId = 0;
    QString vendorName;
    QString contactNumber;
    QString gstNumber;
    QDate invoiceDate;
    QString invoiceTime;
    double totalAmount = 0;
    double paidAmount = 0;
    double dueAmount = 0;
    QString paymentStatus;
    int totalProducts = 0;
    double totalQty = 0;
    QString returnReason;
    // A text of its own beside paymentStatus; neither is derived from the other.
    QString statusLabel;

    void fields(Fields &json);
};

struct PurchaseReturnReportData : Record<PurchaseReturnReportData> {
    PurchaseReturnSummary summary;
    PurchaseReturnStock stock;
    DebitVouchers debitVouchers;
    QList<ReturnReasonBreakdown> returnReasonsBreakdown;
    QList<PurchaseRecentReturnEntry> recentReturnEntries;

    void fields(Fields &json);
};
