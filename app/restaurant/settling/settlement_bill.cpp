#include "restaurant/settling/settlement_bill.h"

void SettlementBill::fields(Fields &json)
{
    json.required("id", id);
    json("order_id", orderId);
    json("bussiness_id", bussinessId);
    json("invoice_prefix", invoicePrefix);
    json("invoice_id", invoiceId);
    json("payment_status", paymentStatus);
    json("total_amount", totalValue);
    json("paid_amount", paidValue);
    json("balance_due_amount", balanceDueValue, "due_amount");
    json("extra_data", extraData);
}
