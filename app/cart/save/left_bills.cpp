#include "cart/save/left_bills.h"
#include "bills/card/saved_bills.h"
#include "bills/left_sends.h"
#include "business/add_busines_provider.h"
#include "business/walk_in_name.h"
#include "cart/save/bills_in_doubt.h"
#include "cart/save/not_confirmed.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "server/exchange.h"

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
    // Typed again meanwhile, it is asked about there.
    const auto isWanted = [sent] { return billsInDoubt.holds(sent) && business->id() == sent.businessId; };
    const SentBillSearch search = co_await findSentBill(sent, silenceLimit);
    if (!isWanted() || (sent.newestEarlier && !search.hasAnswer)) co_return;

    const QString what =
        qsTr(nameOf(sent.type), {{u"total"_s, Money::text(sent.totalAmount)},
                                 {u"party"_s, shownPartyName(sent.partyName)},
                                 {u"when"_s, sent.note->sentAt().toString(u"dd/MM/yyyy HH:mm")}});
    const QString open =
        search.whole ? qsTr("openbillnumber", {{u"number"_s, search.whole->invoiceId}}) : QString();
    const QVariant answer = co_await tellNews({{u"title"_s, qsTr("leftbill")},
                                               {u"message"_s, what + u' ' + outcome(sent, search)},
                                               {u"alternative"_s, open}},
                                              isWanted);
    if (!answer.isValid()) co_return; // not wanted any more, or the session has ended over it
    const QList<SentBill> tries = billsInDoubt.like(sent); // the power cut may have left the notes of two
    billsInDoubt.settle(tries);
    if (search.whole && answer == open) SavedBills::openInvoice(search.whole->orderId);
}

void followLeftBills()
{
    static LeftSends bills(billsInDoubt, tellOf);
    bills.follow();
}
