/*
 * Holds the figures of a purchase report as the server sends them. PurchaseReportData is the
 * whole, from which purchaseReportBody makes the page; the other records are its parts.
 */
#pragma once
#include "server/record.h"

struct PurchaseReportSummary : Record<PurchaseReportSummary> {
    int totalTransactions = 0;
    double totalPurchases = 0;
    double pendingDues = 0;
    /* A quantity, so it may have a fraction, whereas totalProducts is a whole count. */
    double stockReceived = 0;
    int totalProducts = 0;
    double inputTax = 0;

    void fields(Fields &json);
};

struct TopVendor : Record<TopVendor> {
    int vendorId = 0;
    QString vendorName;
    QString gstNumber;
    int purchaseBills = 0;
    double totalPurchase = 0;
    double paidAmount = 0;
    double dueAmount = 0;
    /* Free text in which vendorRow looks for "fully"; may be empty. */
    QString paymentStatus;

    void fields(Fields &json);
};

/* Of these, the page's row shows only vendor, total, date and time. */
struct RecentPurchaseBill : Record<RecentPurchaseBill> {
    int billId = 0;
    QString invoiceNumber;
    QDate invoiceDate;
    QString invoiceTime;
    QString vendorName;
    QString contactNumber;
    QString gstNumber;
    double totalAmount = 0;
    double paidAmount = 0;
    QString paymentMode;
    double dueAmount = 0;
    QString paymentStatus;
    double totalItems = 0;

    void fields(Fields &json);
};

struct PurchaseReportData : Record<PurchaseReportData> {
    PurchaseReportSummary summary;
    QList<TopVendor> topVendors;
    QList<RecentPurchaseBill> recentPurchaseBills;

    void fields(Fields &json);
};
