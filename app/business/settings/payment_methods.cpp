#include "business/settings/payment_methods.h"

using namespace Qt::StringLiterals;

PaymentMethods::PaymentMethods()
    : ServerList(
          {.label = u"payment_methodscheck Api"_s, .path = u"common/payment_methods"_s, .rows = "results"})
{
    loadWhenBack();
}
