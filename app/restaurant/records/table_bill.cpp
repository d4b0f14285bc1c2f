#include "restaurant/records/table_bill.h"

void TableBill::fields(Fields &json)
{
    json("order_id", orderId);
    json("bussiness_id", bussinessId);
    json("invoice_prefix", invoicePrefix);
    json("invoice_id", invoiceId);
    json("invoice_date", invoiceDate);
    json("invoice_time", invoiceTime);
    json("party_id", partyId);
    json("session_id", sessionId);
    json("bill_type", billType);
    json("ref_bill_id", refBillId);
    json("status", status);
    json("payment_status", paymentStatus);
    json("is_gst", isGst);
    json("gst_type", gstType);
    json("subtotal", subtotal);
    json("gst_amount", gstAmount);
    json("cgst", cgst);
    json("sgst", sgst);
    json("igst", igst);
    json("discount_value", discountValue);
    json("discount_type", discountType);
    json("extra_charges", extraCharges);
    json("roundoff_type", roundoffType);
    json("roundoff_amount", roundoffAmount);
    json("received_amount", receivedAmount);
    json("due_amount", dueAmount);
    json("note", note);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
    kitchenStatusField(json, kitchenStatus);
}
