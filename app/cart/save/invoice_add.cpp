#include "cart/save/invoice_add.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "business/pos_updates.h"
#include "cart/save/bill_form.h"
#include "cart/save/not_confirmed.h"
#include "cart/save/saved_bill_pages.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "parties/due_party_list.h"
#include "server/api.h"
#include "server/session.h"
#include "stock/stock_list.h"
#include <QScopeGuard>

using namespace Qt::StringLiterals;

bool isSavable(BillDraft &draft, const BillTerms &terms)
{
    if (terms.productsOverride ? terms.productsOverride->isEmpty() : draft.billItems().isEmpty())
        Util::showSnackBar(qsTr("addoneitem"));
    else if (!draft.additionalCharges()->requireNames())
        Util::showSnackBar(qsTr("enterchargename"));
    else if (!terms.party && !draft.hasParty())
        Util::showSnackBar(qsTr("selectaparty"));
    else
        return true;
    return false;
}

static QCoro::Task<bool> askWhetherToSaveAgain(SentBill unconfirmed)
{
    const int session = Session::number();
    const Loading loading = dialogs::showLoading();
    const QString message = co_await notConfirmedMessage(unconfirmed); // it may have turned up since
    loading.close();
    if (session != Session::number()) co_return false;
    const QVariant answer =
        co_await dialogs::childPopup(u"ConfirmSheet"_s, {{u"title"_s, qsTr("saveagainquestion")},
                                                         {u"message"_s, message},
                                                         {u"iconName"_s, u"warning"_s},
                                                         {u"confirm"_s, qsTr("saveagain")},
                                                         {u"suggestsCancel"_s, true}});
    co_return answer.toBool();
}

// In doubt it may: an open bill can still be collected, a wrongly paid one is never noticed.
static QCoro::Task<bool> mayHaveUpiId(int businessId)
{
    UpiIds *ids = tillSettings->upiIds();
    if (business->id() == businessId && !ids->wasLoaded()) co_await ids->UPIList();
    co_return business->id() != businessId || !ids->wasLoaded() || !ids->rows().isEmpty();
}

static SentBill sentBill(const BillDraft &draft, const BillTerms &terms)
{
    const PartyListDatum party = terms.party.value_or(draft.selectedParty());
    return {.businessId = draft.businessId(),
            .type = draft.editingBillType(),
            .partyId = party.id,
            .mobile = party.contactNumber,
            .totalAmount = std::max(terms.totalAmount, 0.0),
            .earlierBills = business->id() == draft.businessId() ? billList->knownIds() : std::nullopt};
}

static QList<SoldGoods> soldGoods(const BillDraft &draft)
{
    QList<SoldGoods> sold;
    for (const DraftLine &line : draft.billItems()) {
        const StockListDatum *record = stock->find(line.stockId);
        SoldGoods goods{.before = record ? *record : line.record(),
                        .baseQty = line.baseQty(),
                        .serialNumbers = line.serialNumbers()};
        for (const LineBatch &batch : line.batches())
            goods.ofBatches.insert(batch.batchId(), batch.baseQty());
        sold.append(goods);
    }
    return sold;
}

static void followInLists(BillType type, const QList<SoldGoods> &sold, int billId)
{
    if (type == BillType::Sale)
        stock->followSale(sold);
    else
        stock->refresh(); // new batches and numbers get their ids on the server
    duePartyList->refresh();
    billList->followSave(billId);
}

// The draft may go away at any wait. Once the bill is on its way, all that follows from it happens even so.
static QCoro::Task<SaveOutcome> send(QPointer<BillDraft> draft, BillTerms terms)
{
    const int session = Session::number();
    const Loading loading = dialogs::showPelloraLoading();
    const bool hasUpiId = terms.isByUpi() && co_await mayHaveUpiId(draft->businessId());
    if (!draft || session != Session::number()) co_return SaveOutcome::NotSaved;

    const SentBill sent = sentBill(*draft, terms);
    const QList<SoldGoods> sold = soldGoods(*draft);
    const FormData form = billForm(*draft, terms, hasUpiId, QDateTime::currentDateTime());
    const Reply reply =
        co_await Api::formdatarequest(u"invoice_add Api"_s, HttpMethod::post, u"bills/save"_s, form);

    if (reply.outcome() == Reply::Uncertain || reply.outcome() == Reply::Dropped) {
        if (draft) draft->saveState.unconfirmed = sent;
        const QString message = co_await notConfirmedMessage(sent);
        if (session == Session::number()) utils::showWarning(message);
        co_return SaveOutcome::Unconfirmed;
    }
    if (!reply.succeeded()) {
        utils::showWarning(reply.failure());
        co_return SaveOutcome::NotSaved;
    }

    // The server answers with the bill's id; the bill's page also finds it by its order id.
    const QString newOrderId = reading::value<QString>(reply.content()[u"data"][u"order_id"]);
    const QString billId = reply.value<QString>("data").value_or(newOrderId);
    const bool isStillSelected = business->id() == sent.businessId;
    if (draft) draft->clear();
    if (isStillSelected) followInLists(sent.type, sold, billId.toInt());
    PosUpdates::sendInvoiceUpdate(sent.businessId, terms.orderId.isEmpty() ? newOrderId : terms.orderId);
    loading.close();
    if (isStillSelected && !billId.isEmpty())
        showSavedBill(ThisPage::of(draft), billId, terms);
    else
        utils::showsuccess(qsTr("billsaved"));
    co_return SaveOutcome::Saved;
}

QCoro::Task<SaveOutcome> InvoiceAdd(QPointer<BillDraft> draft, BillTerms terms)
{
    if (draft->saveState.billSaving) co_return SaveOutcome::NotSaved;
    if (!isSavable(*draft, terms)) co_return SaveOutcome::NotSaved;

    draft->saveState.billSaving = true;
    const auto end = qScopeGuard([draft] {
        if (draft) draft->saveState.billSaving = false;
    });
    const DraftLock::Hold hold = draft->lock();

    if (const std::optional<SentBill> unconfirmed = draft->saveState.unconfirmed)
        if (!co_await askWhetherToSaveAgain(*unconfirmed) || !draft) co_return SaveOutcome::Unconfirmed;
    co_return co_await send(draft, terms);
}
