#pragma once
#include "business/settings/invoice_setting_data.h"
#include <QCoroTask>

// What a business has chosen for its bills: a plain value, which may be copied to another thread.
//
//     if (co_await BillSettings::areKnown()) print(bill, BillSettings::current());
//     else tell(BillSettings::failure());
struct BillSettings {
    bool showGst = false; // the saved-bill screen and the counter receipt always do
    bool showTerms = false;
    InvoiceSettingData invoice;

    static BillSettings current(); // of the selected business, as last loaded

    // Waits for them, behind the loader, only while they have never come. A paper without them would lack the
    // shop's GST number, and its taxes.
    static QCoro::Task<bool> areKnown();
    static QCoro::Task<bool> refresh(); // waits 2 s at most for newer ones, where some are known
    static QString failure();           // why they are not known; empty: they are
};
