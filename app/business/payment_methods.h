#pragma once
#include "core/row_list.h"
#include "server/record.h"
#include <QCoroTask>

// A way in which customers pay.
struct PaymentMethodResult : Record<PaymentMethodResult> {
    Q_GADGET
    QML_VALUE_TYPE(paymentMethodResult)
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
public:
    enum Id { Cash = 1, Upi = 2 };

    int id = 0;
    QString name;
    QString status;
    QDateTime createdAt;
    QDateTime updatedAt;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("name", name);
        json("status", status);
        json("createdAt", createdAt);
        json("updatedAt", updatedAt);
    }
    bool operator==(const PaymentMethodResult &) const = default;
};

// The same for every business. Whoever needs them loads them when they are not there yet.
class PaymentMethods : public RowList<PaymentMethodResult, &PaymentMethodResult::id> {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(
        bool isPaymentMethodsLoading READ isPaymentMethodsLoading NOTIFY isPaymentMethodsLoadingChanged)
public:
    QCoro::Task<bool> getpayment_methods();
    Q_INVOKABLE void load() { getpayment_methods(); }

    bool isPaymentMethodsLoading() const { return m_loading; }

Q_SIGNALS:
    void isPaymentMethodsLoadingChanged();

private:
    int m_loading = 0;
};
