#include "business/invoice_settings.h"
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

InvoiceSettings::InvoiceSettings() : BusinessList(invoiceSettingsOf, WhenAsked)
{
    connect(this, &ListLoader::answered, this, [this] { Util::showSnackBar(failure()); });
}
