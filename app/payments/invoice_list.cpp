#include "payments/invoice_list.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

void InvoiceListDatum::fields(Fields &json)
{
    json.required("id", id);
    json("invoice_id", invoiceId);
    json("self_user_id", selfUserId);
    json("to_user_id", toUserId);
    json("bussiness_id", bussinessId);
    json("customer_name", customerName);
    json("customer_mobile_no", customerMobileNo);
    json("customer_address", customerAddress);
    json("total_amount", totalAmount);
    json("gst_rate", gstRate);
    json("gst_amount", gstAmount);
    json("gst_type", gstType);
    json("discount_value", discountValue);
    json("order_id", orderId);
    json("discount_type", discountType);
    json("invoice_date", invoiceDate);
    json("invoice_time", invoiceTime);
    json("payment_mode", paymentMode);
    json("payment_status", paymentStatus);
    json("payment_date", paymentDate);
    json("utr", utr);
    json("status", status);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
}

static ListSource invoicesOf(int business)
{
    QJsonObject form{{u"bussiness_id"_s, business}};
    for (const QString &filter :
         {u"bill_status"_s, u"payment_mode"_s, u"form_date"_s, u"to_date"_s, u"search"_s})
        form.insert(filter, QString());
    return {.label = u"invoicelist Api"_s,
            .path = u"bussiness/invoice_list"_s,
            .parameters = form,
            .asForm = true};
}

InvoiceList::InvoiceList() : BusinessList(invoicesOf, WhenAsked)
{
    // Only the server's own words: ours for a lost answer would be taken for the payment's.
    connect(this, &ListLoader::answered, this, [](const Reply &reply) {
        if (reply.outcome() == Reply::Answered && !reply.succeeded()) utils::showToast(reply.message());
    });
}
