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
    const int session = Session::number();
    BillOnPaper paper{.bill = *m_bill, .settings = {}, .logo = {}, .upiLink = m_upiLink};
    m_busy = true;
    bool isHandedOver = false;
    if (co_await BillSettings::areKnown()) {
        paper.settings = BillSettings::current();
        BillPrint print(paper, wish, self);
        isHandedOver = co_await print.run();
    } else if (session == Session::number()) {
        Util::showSnackBar(qsTr("nothingprinted", {{"why", BillSettings::failure()}}));
    }
    if (self) m_busy = false;
    co_return bool(isHandedOver);
}
