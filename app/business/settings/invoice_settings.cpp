#include "business/settings/invoice_settings.h"
#include "business/common_provider.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

static ListSource invoiceSettingsOf(int business)
{
    return {.label = u"getinvoice_settings Api"_s,
            .path = u"invoice-settings"_s,
            .parameters = {{u"bussiness_id"_s, business}, {u"is_gst_bill"_s, 1}},
            .flag = "success",
            .isOneRecord = true};
}

InvoiceSettings::InvoiceSettings() : SettingsList(invoiceSettingsOf, WhenAsked)
{
    connect(this, &ListLoader::answered, this, [this] { Util::showSnackBar(failure()); });
}

bool InvoiceSettings::haveCome() const
{
    return count() > 0 || tillSettings->invoiceSettings()->count() > 0;
}

static QJsonObject bodyOf(int business, const InvoiceSettingData &settings)
{
    const auto digit = [](bool isOn) { return isOn ? u"1"_s : u"0"_s; };
    QJsonArray legalDetails;
    for (const OtherLegalDetail &detail : settings.otherLegalDetails)
        legalDetails += QJsonObject{{u"label"_s, detail.label}, {u"value"_s, detail.value}}; // never null
    return {{u"bussiness_id"_s, QString::number(business)},
            {u"show_shop_logo"_s, digit(settings.showShopLogo)},
            {u"show_mobile_number"_s, digit(settings.showMobileNumber)},
            {u"show_customer_due_balance"_s, digit(settings.showCustomerDueBalance)},
            {u"show_qr_code"_s, u"1"_s},
            {u"sign_label"_s, settings.signLabel.trimmed()},
            {u"sale_prefix"_s, settings.salePrefix.trimmed()},
            {u"sale_counter"_s, settings.saleCounter.trimmed()},
            {u"sale_return_prefix"_s, settings.saleReturnPrefix.trimmed()},
            {u"purchase_prefix"_s, settings.purchasePrefix.trimmed()},
            {u"purchase_return_prefix"_s, settings.purchaseReturnPrefix.trimmed()},
            {u"terms_conditions"_s, QJsonArray::fromStringList(settings.termsConditions)},
            {u"other_legal_details"_s, legalDetails}};
}

QCoro::Task<bool> InvoiceSettings::invoiceSettings(int businessId, InvoiceSettingData settings)
{
    const Loading loading = dialogs::showLoading();
    const Reply reply = co_await Api::request(u"invoice_settings Api"_s, HttpMethod::post,
                                              u"invoice-settings/upsert"_s, bodyOf(businessId, settings));
    if (!reply.succeeded("success")) {
        utils::showToast(reply.failure());
        co_return false;
    }
    if (businessId == selectedBusiness()) co_await load();
    co_return true;
}
