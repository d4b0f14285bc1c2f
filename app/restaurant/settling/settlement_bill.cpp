#include "restaurant/settling/settlement_bill.h"

void SettlementGuest::fields(Fields &json)
{
    json("id", id);
    json("seats", seats);
    json("status", status);
    json("guest_label", guestLabel);
    json("display_order", displayOrder);
}

void SettlementExtraData::fields(Fields &json)
{
    json("id", id);
    json("capacity", capacity);
    json("table_code", tableCode);
    json("table_name", tableName);
    json("guests", guests);
}

void SettlementBill::fields(Fields &json)
{
    json.required("id", id);
    TableBill::fields(json);
    json("need_settlement", needSettlement);
    json("return_status", returnStatus);
    json("invoice_number", invoiceNumber);
    json("document_image", documentImage);
    json("extra_data", extraData);
}
