#pragma once
#include "server/record.h"

// A licence number or the like, printed on the bill.
struct OtherLegalDetail : Record<OtherLegalDetail> {
    QString label;
    QString value;

    void fields(Fields &json);
    bool operator==(const OtherLegalDetail &) const = default;
};

// What the bills of a business show and how they are numbered: a plain value, which may be copied to another
// thread.
struct InvoiceSettingData : Record<InvoiceSettingData> {
    Q_GADGET
public:
    int bussinessId = 0;
    int isGstBill = 0;
    bool showShopLogo = false;
    bool showMobileNumber = false;
    bool showCustomerDueBalance = false;
    bool autosendinvoice = false;
    QStringList termsConditions;
    QList<OtherLegalDetail> otherLegalDetails;
    QString signLabel;

    QString salePrefix;
    QString saleReturnPrefix;
    QString purchasePrefix;
    QString purchaseReturnPrefix;

    QString saleCounter;
    std::optional<int> saleInvoiceCounter; // the next numbers
    QString saleReturnInvoiceCounter;
    QString purchaseInvoiceCounter;
    QString purchaseReturnInvoiceCounter;

    // What was typed in the form, over the settings as they are stored by now: see laidOver().
    InvoiceSettingData onTopOf(const InvoiceSettingData &stored,
                               const QList<InvoiceSettingData> &before) const;

    void fields(Fields &json);
    bool operator==(const InvoiceSettingData &) const = default;
};
