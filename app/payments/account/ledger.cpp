#include "payments/account/ledger.h"

using namespace Qt::StringLiterals;

void LedgerSummary::fields(Fields &json)
{
    json.figure("total_sale_amount", sale.amount);
    json.figure("total_sale_due", sale.due);
    json.figure("sale_invoice_count", sale.count);
    json.figure("total_sale_return_amount", saleReturn.amount);
    json.figure("total_sale_return_due", saleReturn.due);
    json.figure("sale_return_count", saleReturn.count);
    json.figure("total_purchase_amount", purchase.amount);
    json.figure("total_purchase_due", purchase.due);
    json.figure("purchase_invoice_count", purchase.count);
    json.figure("total_purchase_return_amount", purchaseReturn.amount);
    json.figure("total_purchase_return_due", purchaseReturn.due);
    json.figure("purchase_return_count", purchaseReturn.count);
}

const LedgerSummary::Sums &LedgerSummary::of(BillType type) const
{
    switch (type) {
    case BillType::Sale:
        return sale;
    case BillType::SaleReturn:
        return saleReturn;
    case BillType::Purchase:
        return purchase;
    case BillType::PurchaseReturn:
        return purchaseReturn;
    }
    Q_UNREACHABLE();
}

static ListSource ledgerOf(int party, int business)
{
    return {.label = u"Get Ledger API"_s,
            .path = u"bills/getledger"_s,
            .parameters = {{u"party_id"_s, party}, {u"bussiness_id"_s, business}},
            .rows = "data/ledger",
            .isOneRecord = true};
}

Ledger::Ledger(int party) : BusinessList(std::bind_front(ledgerOf, party), WhenAsked) {}
