#include "printing/bill/bill_print_action.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "printing/bill/bill_print.h"

void BillPrintAction::setBill(const std::optional<Bill> &bill)
{
    m_bill = bill;
    m_byItself.reset();
    m_copies = 0;
}

QCoro::Task<bool> BillPrintAction::handlePrint(bool forceAsk)
{
    if (std::exchange(m_busy, true)) co_return false;
    const QPointer self = this;
    const int session = Session::number();
    bool isHandedOver = !forceAsk && co_await copyUnderWay();
    if (!isHandedOver && self && session == Session::number())
        isHandedOver = co_await print(forceAsk ? PrintWish::Another : PrintWish::Print);
    if (self) m_busy = false;
    co_return bool(isHandedOver);
}

QCoro::Task<bool> BillPrintAction::printByItself()
{
    const QPointer self = this;
    const Answer outcome;
    m_byItself = outcome;
    const bool isHandedOver = co_await print(PrintWish::None);
    if (self) m_byItself.reset();
    outcome.give(isHandedOver);
    co_return bool(isHandedOver);
}

QCoro::Task<bool> BillPrintAction::copyUnderWay() const
{
    if (!m_byItself) co_return false;
    const Answer outcome = *m_byItself;
    const Loading loading = dialogs::showLoading();
    co_return (co_await outcome).toBool();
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
    const bool isHandedOver = co_await print.run();
    if (isHandedOver && self) ++m_copies;
    co_return bool(isHandedOver);
}
