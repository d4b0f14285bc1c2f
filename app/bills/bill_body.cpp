#include "bills/bill_body.h"

void BillBody::fields(Fields &json)
{
    json("ref_bill_id", refBillId);
    json("invoice_time", invoiceTime);
    json("note", note);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);

    json("is_gst", isGst);
    json("gst_type", gstType);
    json("subtotal", subtotal);
    json.tax("gst_amount", gstAmount);
    json.tax("cgst", cgst);
    json.tax("sgst", sgst);
    json.tax("igst", igst);
    json.figure("discount_value", discountValue);
    json("discount_type", discountType);
    json.figure("roundoff_amount", roundoffAmount);
    json("roundoff_type", roundoffType);
}
