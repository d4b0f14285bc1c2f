#include "cart/save/not_confirmed.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "core/formats/money.h"
#include "core/translation_service.h"

using namespace Qt::StringLiterals;

static constexpr qint64 patience = 5000; // the cashier has waited out one silence already

static bool looksLike(const InvoiceBill &bill, const SentBill &sent)
{
    const bool isSameParty = bill.partyId == sent.partyId ||
                             (!sent.partyId && !sent.mobile.isEmpty() && bill.contactNumber == sent.mobile);
    return !sent.earlierBills->contains(bill.id) && bill.billType == sent.type && isSameParty &&
           Money::text(bill.totalAmount) == Money::text(sent.totalAmount);
}

static QCoro::Task<void> reloadBills(Answer done)
{
    co_await billList->load();
    done.give();
}

QCoro::Task<QString> notConfirmedMessage(SentBill sent)
{
    if (business->id() == sent.businessId) {
        const Answer done;
        Clock::after(patience, [done] { done.give(); });
        reloadBills(done);
        co_await done;
    }
    if (business->id() == sent.businessId && sent.earlierBills)
        for (const InvoiceBill &bill : billList->rows())
            if (looksLike(bill, sent))
                co_return qsTr("billnotconfirmedfound",
                               {{u"number"_s, bill.invoiceId}, {u"total"_s, Money::text(bill.totalAmount)}});
    co_return qsTr("billnotconfirmed");
}
