#pragma once
#include "business/settings/invoice_setting_data.h"
#include "business/settings/settings_list.h"

// The invoice settings of the selected business. Fetched by the pages that need them, for the next bill's
// number changes with every sale:
//
//     co_await tillSettings->invoiceSettings()->getinvoiceSettings();
//     const InvoiceSettingData settings = tillSettings->invoiceSettings()->data();
class InvoiceSettings
    : public QUORVAN_LIST(SettingsList<InvoiceSettingData, &InvoiceSettingData::bussinessId>) {
    Q_OBJECT
    QML_ANONYMOUS
public:
    InvoiceSettings();

    QCoro::Task<bool> getinvoiceSettings() { return load(); }
    InvoiceSettingData data() const { return rows().value(0); } // all off and empty until they have come

    // Saves them for the business that they were loaded for, behind the loader; the first number of its sales
    // is `saleCounter`. True when the server has them, and they are read anew; else it has said why.
    QCoro::Task<bool> invoiceSettings(int businessId, InvoiceSettingData settings);

private:
    bool haveCome() const override; // also to the till, while this is a form's own list
};
