#pragma once
#include "server/record.h"

struct SaleReportSummary : Record<SaleReportSummary> {
    int totalTransactions = 0;
    double totalGrossSales = 0;
    double totalTax = 0;
    double totalDiscount = 0;
    double receivedAmount = 0;
    double customerDue = 0;
    double netProfit = 0;

    void fields(Fields &json);
};

struct PaymentModeBreakdown : Record<PaymentModeBreakdown> {
    double cash = 0;
    double upi = 0;
    double card = 0;
    double online = 0;
    double bank = 0;
    double other = 0;

    void fields(Fields &json);
};

// The sales of one time of the day.
struct PaymentShiftBreakdown : Record<PaymentShiftBreakdown> {
    QString shift;
    double amount = 0;
    int transactionCount = 0;

    void fields(Fields &json);
};

// The server may send a bare name in its place.
struct TopCategory : Record<TopCategory> {
    QString categoryName;
    std::optional<double> itemsSold;
    std::optional<double> amount;
    std::optional<double> percentage;

    void fields(Fields &json);
};

struct TopProduct : Record<TopProduct> {
    QString productName;
    double qtySold = 0;
    double totalAmount = 0;

    void fields(Fields &json);
};

struct SaleReportData : Record<SaleReportData> {
    SaleReportSummary summary;
    PaymentModeBreakdown paymentModeBreakdown;
    QList<PaymentShiftBreakdown> paymentShiftBreakdown;
    QList<TopCategory> topCategories;
    QList<TopProduct> topProducts;

    void fields(Fields &json);
};
