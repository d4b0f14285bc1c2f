#include "reports/records/sale_report.h"
#include "reports/records/figure.h"

void SaleReportSummary::fields(Fields &json)
{
    json("total_transactions", totalTransactions);
    figure(json, "total_gross_sales", totalGrossSales);
    figure(json, "total_tax", totalTax);
    figure(json, "total_discount", totalDiscount);
    figure(json, "received_amount", receivedAmount);
    figure(json, "customer_due", customerDue);
    figure(json, "net_profit", netProfit);
}

void PaymentModeBreakdown::fields(Fields &json)
{
    figure(json, "cash", cash);
    figure(json, "upi", upi);
    figure(json, "card", card);
    figure(json, "online", online);
    figure(json, "bank", bank);
    figure(json, "other", other);
}

void PaymentShiftBreakdown::fields(Fields &json)
{
    json("shift", shift);
    figure(json, "amount", amount);
    json("transaction_count", transactionCount);
}

void TopCategory::fields(Fields &json)
{
    json("category_name", categoryName, "name");
    json("items_sold", itemsSold, "qty_sold");
    json("amount", amount, "total_amount");
    json("percentage", percentage);
}

void TopProduct::fields(Fields &json)
{
    json("product_name", productName);
    figure(json, "qty_sold", qtySold);
    figure(json, "total_amount", totalAmount);
}

static QList<TopCategory> categoriesIn(const QJsonArray &entries)
{
    QList<TopCategory> categories;
    for (const QJsonValue &entry : entries)
        if (TopCategory found; reading::read(entry, found) || reading::read(entry, found.categoryName))
            categories += found;
    return categories;
}

void SaleReportData::fields(Fields &json)
{
    figure(json, "summary", summary);
    figure(json, "payment_mode_breakdown", paymentModeBreakdown);
    figure(json, "payment_shift_breakdown", paymentShiftBreakdown);
    if (json.isReading())
        topCategories = categoriesIn(json.json().value(u"top_categories").toArray());
    else
        json("top_categories", topCategories);
    figure(json, "top_products", topProducts);
}
