#include "cart/save/left_bills.h"
#include "bills/card/saved_bills.h"
#include "bills/left_sends.h"
#include "business/add_busines_provider.h"
#include "business/walk_in_name.h"
#include "cart/save/bills_in_doubt.h"
#include "cart/save/stored_bill.h"
#include "cart/save/stored_search.h"
#include "core/formats/money.h"
#include "core/translation_service.h"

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

static QString outcome(const SentBill &sent, const StoredSearch &search)
{
    if (search.found) return qsTr("leftbillstored", {{u"number"_s, search.found->number()}});
    const bool isLost = sent.isHeldBack || (search.isRead && sent.newestEarlier && !sent.isOfEarlierDay);
    return isLost ? qsTr("leftbilllost") : qsTr("leftbillunknown");
}

static QCoro::Task<std::optional<LeftNews>> lookUp(SentBill sent)
{
    const auto isWanted = [sent] { return billsInDoubt.holds(sent) && business->id() == sent.businessId; };
    StoredSearch search;
    if (!sent.isHeldBack) search = co_await findStored(sent, savedHere);
    if (!isWanted() || (!sent.isHeldBack && !search.isReached)) co_return std::nullopt;

    const QString what = qsTr(nameOf(sent.type), {{u"total"_s, Money::text(sent.totalAmount)},
                                                  {u"party"_s, shownPartyName(sent.partyName)},
                                                  {u"when"_s, sent.note->shownTime()}});
    LeftNews news{{.title = what, .message = outcome(sent, search) + u'\n' + sent.goodsText()}};
    if (search.found) {
        news.words.alternative = qsTr("openbillnumber", {{u"number"_s, search.found->number()}});
        news.words.prefersAlternative = true;
        news.open = [bill = search.found->key()] { SavedBills::openInvoice(bill); };
    }
    co_return LeftNews(news);
}

void followLeftBills()
{
    static LeftSends bills(billsInDoubt, lookUp);
    bills.follow();
}
