/*
 * Ties the sale report's records to their keys in the server's JSON. SaleReportData is the
 * outermost and passes on to the rest. The categories are the exception: they are read by hand, as
 * an entry may be a whole record or just a name.
 */
#include "reports/records/sale_report.h"

void SaleReportSummary::fields(Fields &json)
{
    json.figure("total_transactions", totalTransactions);
    json.figure("total_gross_sales", totalGrossSales);
    json.figure("total_tax", totalTax);
    json.figure("total_discount", totalDiscount);
    json.figure("received_amount", receivedAmount);
    json.figure("customer_due", customerDue);
    json.figure("net_profit", netProfit);
}

void PaymentModeBreakdown::fields(Fields &json)
{
    json.figure("cash", cash);
    json.figure("upi", upi);
    json.figure("card", card);
    json.figure("online", online);
    json.figure("bank", bank);
    json.figure("other", other);
}

void PaymentShiftBreakdown::fields(Fields &json)
{
    json("shift", shift);
    json.figure("amount", amount);
    json.figure("transaction_count", transactionCount);
}

// The numbers are optional and so don't go through figure: categories must be able to tell a
// missing one from 0.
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
    json.figure("qty_sold", qtySold);
    json.figure("total_amount", totalAmount);
}

// Tries each entry as a record first and then as a bare name, which leaves the numbers unset. One
// that is neither is skipped and the others keep their order.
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
    json.figure("summary", summary);
    json.figure("payment_mode_breakdown", paymentModeBreakdown);
    json.figure("payment_shift_breakdown", paymentShiftBreakdown);
    // A missing key or a value that is no array gives an empty list. Writing needs no such care,
    // as the entries are all records by then.
    if (json.isReading())
        topCategories = categoriesIn(json.json().value(u"top_categories").toArray());
    else
        json("top_categories", topCategories);
    json.figure("top_products", topProducts);
}
