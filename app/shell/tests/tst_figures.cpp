#include "business/tests/fresh_shop.h"
#include "cart/draft/bill_draft.h"
#include "cart/save/invoice_add.h"
#include "cart/save/product_rows.h"
#include "home/dashboard/pos_dashboard.h"
#include "payments/payments.h"
#include "reports/report.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;
using enum BillType;

// From the saving of bills and a payment to the sums that the owner reads.
class FiguresTest : public QObject {
    Q_OBJECT

    using Figures = QMap<QString, double>;

    StandInServer m_server;
    static constexpr int sunita = 4;               // has no bills in the start data
    static constexpr int sale = 10, purchase = 11; // the next ids
    static inline const QString rice = u"KIR-001"_s, oil = u"KIR-004"_s;

    static bool save(BillType type, const QString &sku, int quantity, BillTerms terms)
    {
        BillDraft draft(type);
        PartyListDatum party;
        party.id = sunita;
        draft.setSelectedParty(party);
        draft.setBillQty(std::ranges::find(stock->rows(), sku, &StockListDatum::sku)->stockId, quantity);
        if (type == SaleReturn) terms.productsOverride = productsForApi(draft);
        return await(InvoiceAdd(&draft, terms, false)).outcome == SaveTry::Saved;
    }

    template <typename Data>
    static Data report(QCoro::Task<bool> (Report::*load)(QDate))
    {
        Report report;
        await((report.*load)(QDate::currentDate()));
        return report.data<Data>() ? *report.data<Data>() : Data();
    }

    static Figures figures()
    {
        const auto sales = report<SaleReportData>(&Report::GetSaleReport);
        const auto purchases = report<PurchaseReportData>(&Report::GetPurchaseReport);
        const auto returns = report<SaleReturnReportData>(&Report::GetSaleReturnReport);
        await(posDashboard->getposdashboard());
        const PosDashboardData dashboard = posDashboard->data();
        return {
            {"sold", sales.summary.totalGrossSales},
            {"received", sales.summary.receivedAmount},
            {"in cash", sales.paymentModeBreakdown.cash},
            {"by UPI", sales.paymentModeBreakdown.upi},
            {"due from customers", sales.summary.customerDue},
            {"bought", purchases.summary.totalPurchases},
            {"due to suppliers", purchases.summary.pendingDues},
            {"units bought", purchases.summary.stockReceived},
            {"returned", returns.summary.totalReturnedValue},
            {"credit notes", returns.summary.creditNotesIssued},
            {"units returned", returns.stock.restockedUnits},
            {"sold this month", dashboard.monthlyLedger.totalSale.value_or(0)},
            {"lent", dashboard.totalBorrow.value_or(0)},
            {"received today", dashboard.graph.value(dashboard.graph.size() - 1).cashReceived.value_or(0)}};
    }

private Q_SLOTS:
    void cleanup() { endSession(); }

    void aDaysTradeGivesTheSumsWorkedOutByHand()
    {
        QVERIFY(openFreshShop(m_server, 1) && await(stock->load()));
        const Figures before = figures();

        QVERIFY(save(Sale, oil, 10, {.totalAmount = 1450, .paymentStatus = "cash", .receivedAmount = 400}));
        QVERIFY(save(Purchase, rice, 25, {.totalAmount = 2400}));
        QVERIFY(save(SaleReturn, oil, 2, {.totalAmount = 290, .refBillId = sale}));
        QVERIFY(await(payments->paymentadd({.partyId = sunita,
                                            .paymentMode = PaymentMethodResult::Upi,
                                            .paymentDate = QDate::currentDate().toString(Qt::ISODate),
                                            .shares = {{sale, 250, 1050}, {purchase, 100, 2400}}})));

        const Figures after = figures();
        const std::pair<QString, double> growth[] = {{"sold", 1450},
                                                     {"received", 650},
                                                     {"in cash", 400},
                                                     {"by UPI", 250},
                                                     {"due from customers", 510},
                                                     {"bought", 2400},
                                                     {"due to suppliers", 2300},
                                                     {"units bought", 25},
                                                     {"returned", 290},
                                                     {"credit notes", 290},
                                                     {"units returned", 2},
                                                     {"sold this month", 1450},
                                                     {"lent", 510},
                                                     {"received today", 650}};
        for (const auto &[name, by] : growth)
            QVERIFY2(after[name] - before[name] == by,
                     qPrintable(name + u": %1"_s.arg(after[name] - before[name])));
    }
};

QUORVAN_TEST(FiguresTest)
#include "tst_figures.moc"
