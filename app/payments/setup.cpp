#include "core/unfinished_work.h"
#include "payments/doubt/left_payments.h"
#include "payments/payments.h"
#include "payments/upi/upi_collection.h"
#include "server/session.h"

void setUpPayments()
{
    UnfinishedWork::countAsUnsaved(UpiCollection::isAnyShown);
    Session::onReady(followLeftPayments);
    Session::onEnd([] { payments->forgetPayments(); });
}
