#include "business/settings/payment_methods.h"
#include "core/translation_service.h"

using namespace Qt::StringLiterals;

QString PaymentMethodResult::titleOf(int id, const QString &name)
{
    return id == Cash ? qsTr("cash") : name;
}

PaymentMethods::PaymentMethods()
    : ServerList(
          {.label = u"payment_methodscheck Api"_s, .path = u"common/payment_methods"_s, .rows = "results"})
{
    loadWhenBack();
}
