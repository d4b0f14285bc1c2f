#include "bills/bill_head.h"

void BillHead::fields(Fields &json)
{
    json.required("id", id);
    json("invoice_id", invoiceId);
    if (json.isReading()) invoiceId.prepend(reading::value<QString>(json.json().value(u"invoice_prefix")));
    json("order_id", orderId);
    int type = int(billType);
    json("bill_type", type, "type");
    billType = billTypeOf(type);
    json("invoice_date", invoiceDate);
    json("status", status);
    json("payment_status", paymentStatus);

    json.required("total_amount", totalAmount); // a bill of nothing may have none
    json("paid_amount", paidAmount);
    json("received_amount", receivedAmount);
    json("due_amount", dueAmount);
    json("balance_due_amount", balanceDueAmount);

    json("bussiness_id", bussinessId);
    json("bussiness_name", bussinessName);

    json("party_id", partyId);
    json("party_name", partyName);
    json("contact_number", contactNumber);
    json("gst_number", gstNumber);
}

void BillHead::reckonBalance()
{
    if (!balanceDueAmount) balanceDueAmount = dueAmount;
    if (!balanceDueAmount && totalAmount && paidAmount)
        balanceDueAmount = std::max(*totalAmount - *paidAmount, 0.0);
}
