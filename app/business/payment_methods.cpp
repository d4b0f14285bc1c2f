#include "business/payment_methods.h"
#include "server/api.h"
#include "server/raised.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> PaymentMethods::getpayment_methods()
{
    const QPointer<PaymentMethods> self = this;
    const Raised loading(this, &PaymentMethods::m_loading, &PaymentMethods::isPaymentMethodsLoadingChanged);
    const Reply reply =
        co_await Api::request(u"payment_methodscheck Api"_s, HttpMethod::get, u"common/payment_methods"_s);
    if (!self || !reply.succeeded()) co_return false;
    replaceRows(reply.list<PaymentMethodResult>("results"));
    co_return true;
}
