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
    const QPointer self = this;
    const int session = Session::number();
    BillOnPaper paper{.bill = *m_bill, .settings = {}, .logo = {}, .upiLink = m_upiLink};
    if (!co_await BillSettings::areKnown()) {
        if (session == Session::number())
            Util::showSnackBar(qsTr("nothingprinted", {{"why", BillSettings::failure()}}));
        co_return false;
    }
    paper.settings = BillSettings::current();
    BillPrint print(paper, wish, self);
    co_return co_await print.run();
}
