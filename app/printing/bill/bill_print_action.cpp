#include "printing/bill/bill_print_action.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "printing/bill/bill_print.h"

QCoro::Task<bool> BillPrintAction::handlePrint(bool forceAsk)
{
    if (std::exchange(m_busy, true)) co_return false;
    const QPointer self = this;
    const bool isHandedOver = co_await print(forceAsk ? PrintWish::Another : PrintWish::Print);
    if (self) m_busy = false;
    co_return bool(isHandedOver);
}

QCoro::Task<bool> BillPrintAction::printByItself()
{
    return print(PrintWish::None);
}

QCoro::Task<bool> BillPrintAction::print(PrintWish wish)
{
    if (!m_bill) {
        Util::showSnackBar(qsTr("billnotloadedyet"));
        co_return false;
    }
    BillPrint print({.bill = *m_bill, .settings = BillSettings::current(), .logo = {}, .upiLink = m_upiLink},
                    wish, this);
    co_return co_await print.run();
}
