#include "business/settings/invoice_setting_data.h"
#include "server/laid_over.h"
#include <QJsonDocument>

void OtherLegalDetail::fields(Fields &json)
{
    json("label", label);
    json("value", value);
}

static void oneIsOn(Fields &json, const char *key, bool &isOn)
{
    int number = isOn;
    json.exact(key, number);
    isOn = number == 1;
}

// A list may come as a text that holds it.
static QJsonValue unpacked(const QJsonValue &json)
{
    const QJsonDocument held = QJsonDocument::fromJson(json.toString().toUtf8());
    return held.isArray() ? held.array() : json;
}

static QStringList parseStringList(const QJsonValue &json)
{
    if (!json.toString().trimmed().isEmpty()) return {json.toString()};
    QStringList texts;
    for (const QJsonValue &element : json.toArray())
        texts += reading::value<QString>(element);
    return texts;
}

InvoiceSettingData InvoiceSettingData::onTopOf(const InvoiceSettingData &stored,
                                               const QList<InvoiceSettingData> &before) const
{
    using Data = InvoiceSettingData;
    Data settings = laidOver(stored, *this, before, &Data::showShopLogo, &Data::showMobileNumber,
                             &Data::showCustomerDueBalance, &Data::salePrefix, &Data::saleReturnPrefix,
                             &Data::purchasePrefix, &Data::purchaseReturnPrefix, &Data::saleCounter);
    QList<QStringList> terms;
    QList<QList<OtherLegalDetail>> details;
    for (const Data &known : before) {
        terms += known.termsConditions;
        details += known.otherLegalDetails;
    }
    settings.termsConditions = rowsLaidOver(stored.termsConditions, termsConditions, terms);
    settings.otherLegalDetails =
        rowsLaidOver(stored.otherLegalDetails, otherLegalDetails, details, &OtherLegalDetail::label);
    return settings;
}

void InvoiceSettingData::fields(Fields &json)
{
    json("bussiness_id", bussinessId);
    json("is_gst_bill", isGstBill);
    oneIsOn(json, "show_shop_logo", showShopLogo);
    oneIsOn(json, "show_mobile_number", showMobileNumber);
    oneIsOn(json, "show_customer_due_balance", showCustomerDueBalance);
    oneIsOn(json, "autosendinvoice", autosendinvoice);
    if (json.isReading()) {
        termsConditions = parseStringList(unpacked(json.json().value(u"terms_conditions")));
        reading::read(unpacked(json.json().value(u"other_legal_details")), otherLegalDetails);
    } else {
        json("terms_conditions", termsConditions);
        json("other_legal_details", otherLegalDetails);
    }
    json("sign_label", signLabel);

    json("sale_prefix", salePrefix);
    json("sale_return_prefix", saleReturnPrefix);
    json("purchase_prefix", purchasePrefix);
    json("purchase_return_prefix", purchaseReturnPrefix);

    json("sale_counter", saleCounter);
    json("sale_invoice_counter", saleInvoiceCounter);
    json("sale_return_invoice_counter", saleReturnInvoiceCounter);
    json("purchase_invoice_counter", purchaseInvoiceCounter);
    json("purchase_return_invoice_counter", purchaseReturnInvoiceCounter);
}
