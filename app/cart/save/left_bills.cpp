#include "cart/save/left_bills.h"
#include "bills/card/saved_bills.h"
#include "bills/left_sends.h"
#include "cart/save/bills_in_doubt.h"
#include "cart/save/not_confirmed.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

static const char *nameOf(BillType type)
{
    switch (type) {
    case BillType::Purchase:
    case BillType::PurchaseReturn:
        return QT_TR_NOOP("leftpurchase");
    case BillType::SaleReturn:
        return QT_TR_NOOP("leftreturn");
    case BillType::Sale:
        break;
    }
    return QT_TR_NOOP("leftsale");
}

static QString outcome(const SentBill &sent, const SentBillSearch &search)
{
    if (search.found) return qsTr("leftbillstored", {{u"number"_s, search.found->invoiceId}});
    return sent.newestEarlier ? qsTr("leftbilllost") : qsTr("leftbillunknown");
}

static QCoro::Task<void> tellOf(SentBill sent)
{
    const SentBillSearch search = co_await findSentBill(sent);
    if (sent.newestEarlier && !search.hasAnswer) co_return;
    if (!billsInDoubt.holds(sent)) co_return; // it was typed again meanwhile, and is asked about there

    const QString what =
        qsTr(nameOf(sent.type), {{u"total"_s, Money::text(sent.totalAmount)},
                                 {u"party"_s, sent.partyName},
                                 {u"when"_s, sent.note->sentAt().toString(u"dd/MM/yyyy HH:mm")}});
    const QString open =
        search.whole ? qsTr("openbillnumber", {{u"number"_s, search.whole->invoiceId}}) : QString();
    const QVariant answer =
        co_await dialogs::childPopup(u"ConfirmSheet"_s, {{u"title"_s, qsTr("leftbill")},
                                                         {u"message"_s, what + u' ' + outcome(sent, search)},
                                                         {u"iconName"_s, u"receipt_long"_s},
                                                         {u"confirm"_s, qsTr("ok")},
                                                         {u"alternative"_s, open},
                                                         {u"cancel"_s, u""_s}});
    if (!answer.isValid()) co_return; // the session has ended over it
    billsInDoubt.settle(sent);
    if (search.whole && answer == open) SavedBills::openInvoice(search.whole->orderId);
}

void followLeftBills()
{
    static LeftSends bills(billsInDoubt, tellOf);
    bills.follow();
}
