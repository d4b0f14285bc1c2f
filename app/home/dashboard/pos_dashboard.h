#pragma once
#include "business/business_list.h"
#include "core/provider.h"

// What the server reckons of a business for its dashboard. A number that makes no sense is absent.
struct PosDashboardData : Record<PosDashboardData> {
    Q_GADGET
public:
    using Amount = std::optional<double>;
    using Count = std::optional<int>;

    struct MonthlyLedger : Record<MonthlyLedger> {
        Count totalInvoices;
        Amount totalSale, totalPendingAmount;

        void fields(Fields &json);
        bool operator==(const MonthlyLedger &) const = default;
    };
    struct CustomerRetention : Record<CustomerRetention> {
        Amount repeatCustomersPercent;
        Count repeatCount, totalUniqueCustomers;

        void fields(Fields &json);
        bool operator==(const CustomerRetention &) const = default;
    };
    struct Graph : Record<Graph> {
        QDate date;
        Amount newUdhaar, cashReceived; // credit given on that day, and money received

        void fields(Fields &json);
        bool operator==(const Graph &) const = default;
    };
    struct LowStockAlert : Record<LowStockAlert> {
        Count stockId, lowStockAlert;
        Amount qtyOnHand;
        QString productName, variantName;

        void fields(Fields &json);
        bool operator==(const LowStockAlert &) const = default;
    };
    struct PendingBill : Record<PendingBill> {
        Count billId, daysPending;
        Amount totalAmount, dueAmount;
        QString invoiceDate, paymentStatus, name, mobile;

        void fields(Fields &json);
        bool operator==(const PendingBill &) const = default;
    };

    int key = 0; // it is the only row of its list
    MonthlyLedger monthlyLedger;
    Count totalProducts;
    Amount totalBorrow; // all that customers owe
    CustomerRetention customerRetention;
    QList<Graph> graph;
    QJsonArray serviceLog;
    QList<LowStockAlert> lowStockAlerts;
    QList<PendingBill> pendingList;

    void fields(Fields &json);
    bool operator==(const PosDashboardData &) const = default;
};

class PosDashboard;
inline constexpr Provider<PosDashboard> posDashboard;

// The figures of the selected business. They follow the payments made here. No page shows them yet.
class PosDashboard : public QUORVAN_LIST(BusinessList<PosDashboardData, &PosDashboardData::key>) {
    Q_OBJECT
    QML_ANONYMOUS
public:
    QUORVAN_PROVIDED(PosDashboard, posDashboard)

    QCoro::Task<bool> getposdashboard() { return load(); }
    PosDashboardData data() const { return rows().value(0); }

private:
    PosDashboard();
};
