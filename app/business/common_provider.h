#pragma once
#include "business/settings/invoice_settings.h"
#include "business/settings/payment_methods.h"
#include "business/settings/pos_settings.h"
#include "business/settings/upi_ids.h"
#include "core/provider.h"

class CommonProvider;
inline constexpr Provider<CommonProvider> tillSettings;

// How the till of the selected business works: one part for each concern.
class CommonProvider : public QObject {
    Q_OBJECT
    QML_NAMED_ELEMENT(TillSettings)
    QML_SINGLETON
    Q_PROPERTY(PosSettings *posSettings READ posSettings CONSTANT)
    Q_PROPERTY(PaymentMethods *paymentMethods READ paymentMethods CONSTANT)
    Q_PROPERTY(InvoiceSettings *invoiceSettings READ invoiceSettings CONSTANT)
    Q_PROPERTY(UpiIds *upiIds READ upiIds CONSTANT)
public:
    QUORVAN_PROVIDED(CommonProvider, tillSettings)

    PosSettings *posSettings() { return &m_posSettings; }
    PaymentMethods *paymentMethods() { return &m_paymentMethods; }
    InvoiceSettings *invoiceSettings() { return &m_invoiceSettings; }
    UpiIds *upiIds() { return &m_upiIds; }

private:
    CommonProvider() = default;

    PosSettings m_posSettings;
    PaymentMethods m_paymentMethods;
    InvoiceSettings m_invoiceSettings;
    UpiIds m_upiIds;
};
