#include "cart/pieces/payment_choice.h"
#include "business/common_provider.h"

using namespace Qt::StringLiterals;

static PaymentMethods *offered()
{
    return tillSettings->paymentMethods();
}

// With a second try, for without them every bill is a cash bill.
static QCoro::Task<void> loadMethods()
{
    if (offered()->rows().isEmpty() && !co_await offered()->getpayment_methods()) offered()->loadOnce();
}

PaymentChoice::PaymentChoice(BillDraft *draft) : QObject(draft), m_draft(draft)
{
    connect(offered(), &ListLoader::stateChanged, this, &PaymentChoice::changed);
    loadMethods();
}

PaymentMethodResult PaymentChoice::method() const
{
    if (const PaymentMethodResult *chosen = offered()->find(m_methodId)) return *chosen;
    return offered()->rows().value(0, {.id = PaymentMethodResult::Cash});
}

QString PaymentChoice::shownName() const
{
    return method().title();
}

QString PaymentChoice::paymentMode() const
{
    const QString name = method().name;
    return name.isEmpty() ? u"cash"_s : name.toLower();
}

QVariantList PaymentChoice::methods() const
{
    QVariantList methods;
    for (const PaymentMethodResult &method : offered()->rows())
        methods.append(QVariantMap{{u"id"_s, method.id}, {u"name"_s, method.title()}});
    return methods;
}

void PaymentChoice::choose(int methodId)
{
    if (m_draft->locked()) return;
    m_methodId = methodId;
    Q_EMIT changed();
}
