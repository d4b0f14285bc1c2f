#include "payments/payments.h"
#include "server/session.h"

void setUpPayments()
{
    Session::onEnd([] { payments->forgetPayments(); });
}
