/*
 * Reads the figures of the dashboard for one business and keeps them current. The base list asks
 * the path that figuresOf() gives for a business, and the fields() methods map the reply onto the
 * record and its nested parts. A change of dues elsewhere triggers a new request, and a reply
 * without success is reported to the user.
 */
#include "home/dashboard/pos_dashboard.h"
#include "dialogs/messages.h"
#include "payments/payments.h"
#include "server/api_end_points.h"

using namespace Qt::StringLiterals;

// One with a fraction is cut: 12.7 is 12.
static void count(Fields &json, const char *key, std::optional<int> &value)
{
    // Read as a double first, so that a fraction is accepted, and then cut towards zero: -3.9
    // gives -3. Without a number the value is left as it was.
    std::optional<double> number = value;
    json(key, number);
    if (number) reading::read(std::trunc(*number), value);
}

void PosDashboardData::MonthlyLedger::fields(Fields &json)
{
    count(json, "total_invoices", totalInvoices);
    json("total_sale", totalSale);
    json("total_pending_amount", totalPendingAmount);
}

void PosDashboardData::CustomerRetention::fields(Fields &json)
{
    json("repeat_customers_percent", repeatCustomersPercent);
    count(json, "repeat_count", repeatCount);
    count(json, "total_unique_customers", totalUniqueCustomers);
}

void PosDashboardData::Graph::fields(Fields &json)
{
    json("date", date);
    json("new_udhaar", newUdhaar);
    json("cash_received", cashReceived);
}

void PosDashboardData::LowStockAlert::fields(Fields &json)
{
    count(json, "stock_id", stockId);
    // Unlike the id and the limit beside it, the quantity is not cut to a whole number here.
    json("qty_on_hand", qtyOnHand);
    count(json, "low_stock_alert", lowStockAlert);
    json("product_name", productName);
    json("variant_name", variantName);
}

void PosDashboardData::PendingBill::fields(Fields &json)
{
    count(json, "bill_id", billId);
    json("invoice_date", invoiceDate);
    json("total_amount", totalAmount);
    json("due_amount", dueAmount);
    json("payment_status", paymentStatus);
    count(json, "days_pending", daysPending);
    json("name", name);
    json("mobile", mobile);
}

void PosDashboardData::fields(Fields &json)
{
    json("monthly_ledger", monthlyLedger);
    count(json, "total_products", totalProducts);
    json("total_borrow", totalBorrow);
    json("customer_retention", customerRetention);
    json("graph", graph);
    json("service_log", serviceLog);
    json("low_stock_alerts", lowStockAlerts);
    json("pending_list", pendingList);
}

static ListSource figuresOf(int business)
{
    // The reply holds one record and not a list, and its "success" field tells whether it is
    // valid.
    return {.label = u"posdashboard Api"_s,
            .path = ApiEndPoints::posdashborad(business),
            .flag = "success",
            .isOneRecord = true};
}

PosDashboard::PosDashboard() : BusinessList(figuresOf)
{
    // The pending and due amounts depend on payments, so the figures are asked for again when
    // those change the dues.
    connect(&appContainer.read(payments), &Payments::duesChanged, this, &ListLoader::refresh);
    connect(this, &ListLoader::answered, this, [](const Reply &reply) {
        // The text comes from the reply itself; one without "msg" passes on an empty text.
        if (!reply.succeeded("success")) Util::showSnackBar(reply.value<QString>("msg").value_or(QString()));
    });
}
