#pragma once
#include "common/payment_methods.h"
#include "common/pos_settings.h"
#include "common/support.h"
#include "core/provider.h"

class CommonProvider;
inline constexpr Provider<CommonProvider> commonProvider;

// What several features need and none of them owns: one part for each concern.
class CommonProvider : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(PosSettings *posSettings READ posSettings CONSTANT)
    Q_PROPERTY(PaymentMethods *paymentMethods READ paymentMethods CONSTANT)
    Q_PROPERTY(Support *support READ support CONSTANT)
public:
    QUORVAN_PROVIDED(CommonProvider, commonProvider)

    PosSettings *posSettings() { return &m_posSettings; }
    PaymentMethods *paymentMethods() { return &m_paymentMethods; }
    Support *support() { return &m_support; }

private:
    CommonProvider() = default;

    PosSettings m_posSettings;
    PaymentMethods m_paymentMethods;
    Support m_support;
};
