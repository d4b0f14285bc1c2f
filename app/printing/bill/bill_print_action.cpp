#include "printing/bill/bill_print_action.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "printing/bill/bill_print.h"

QCoro::Task<bool> BillPrintAction::handlePrint(bool forceAsk)
{
    return carryOut(forceAsk ? PrintWish::Another : PrintWish::Print);
}

QCoro::Task<bool> BillPrintAction::printByItself()
{
    return carryOut(PrintWish::None);
}

QCoro::Task<bool> BillPrintAction::carryOut(PrintWish wish)
{
    if (m_busy) co_return false;
    if (!m_bill) {
        Util::showSnackBar(qsTr("billnotloadedyet"));
        co_return false;
    }
    const QPointer self = this;
    BillPrint print({.bill = *m_bill, .settings = BillSettings::current(), .logo = {}, .upiLink = m_upiLink},
                    wish, this);
    m_busy = true;
    const bool isHandedOver = co_await print.run();
    if (self) m_busy = false;
    co_return bool(isHandedOver);
}
