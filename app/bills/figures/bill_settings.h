#pragma once
#include "business/settings/invoice_setting_data.h"

// What a business has chosen for its bills: a plain value, which may be copied to another thread.
struct BillSettings {
    bool showGst = false; // the saved-bill screen and the counter receipt always do
    bool showTerms = false;
    InvoiceSettingData invoice;

    static BillSettings current(); // of the selected business, as last loaded
};
