#include "restaurant/records/table_bill.h"

void TableBill::fields(Fields &json)
{
    // A figure that makes no sense leaves out a saved bill, but never a guest's running one.
    Fields lenient = json;
    BillBody::fields(json.isReading() ? lenient : json);
    json("order_id", orderId);
    json("bussiness_id", bussinessId);
    json("invoice_prefix", invoicePrefix);
    json("invoice_id", invoiceId);
    json("invoice_date", invoiceDate);
    json("party_id", partyId);
    json("session_id", sessionId);
    json("bill_type", billType);
    json("status", status);
    json("payment_status", paymentStatus);
    json("extra_charges", extraCharges);
    json("received_amount", receivedAmount);
    json("due_amount", dueAmount);
    kitchenStatusField(json, kitchenStatus);
}
