#include "payments/payments.h"
#include "bills/bill_list.h"
#include "bills/figures/bill_lines.h"
#include "bills/get_bill.h"
#include "business/add_busines_provider.h"
#include "business/pos_updates.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "parties/due_party_list.h"
#include "server/api.h"
#include "server/session.h"

using namespace Qt::StringLiterals;

static FormData formOf(const NewPayment &payment)
{
    FormData form{{u"payment_mode"_s, payment.paymentMode},
                  {u"payment_date"_s, payment.paymentDate},
                  {u"utr"_s, payment.utr},
                  {u"note"_s, payment.note}};
    for (int index = 0; const NewPayment::Share &share : payment.shares) {
        const QString name = u"payments[%1]"_s.arg(index++);
        form.add(name + u"[bill_id]"_s, share.billId);
        form.add(name + u"[amount]"_s, decimalText(Money::text(share.amount).toDouble()));
    }
    return form;
}

static QCoro::Task<bool> isOnItsBills(QList<NewPayment::Share> shares)
{
    for (const NewPayment::Share &share : shares) {
        const std::optional<Bill> bill = (co_await fetchBill(share.billId)).bill;
        if (!bill || !bill->balanceDueAmount) co_return false;
        if (Money::text(share.balanceBefore - *bill->balanceDueAmount) != Money::text(share.amount))
            co_return false;
    }
    co_return true;
}

// Whatever the balances were: a form that has read them again sends the same payment with other ones.
static bool paysTheSame(const QList<NewPayment::Share> &some, const QList<NewPayment::Share> &others)
{
    return std::ranges::is_permutation(some, others, [](const auto &one, const auto &other) {
        return one.billId == other.billId && Money::text(one.amount) == Money::text(other.amount);
    });
}

static QCoro::Task<bool> askWhetherToSendAgain(QList<NewPayment::Share> shares)
{
    double sum = 0;
    for (const NewPayment::Share &share : shares)
        sum += share.amount;
    const QVariantMap question{{u"title"_s, qsTr("paymentagainquestion")},
                               {u"message"_s, qsTr("paymentmaybebooked", {{u"amount"_s, Money::text(sum)}})},
                               {u"iconName"_s, u"warning"_s},
                               {u"confirm"_s, qsTr("paymentagain")},
                               {u"suggestsCancel"_s, true}};
    co_return (co_await dialogs::childPopup(u"ConfirmSheet"_s, question)).toBool();
}

QCoro::Task<bool> Payments::paymentadd(NewPayment payment)
{
    if (m_paymentSaving || payment.shares.isEmpty()) co_return false;
    const QPointer self = this;
    const int paidIn = business->id();
    if (!paidIn) {
        utils::showWarning(qsTr("nobusinessselected"));
        co_return false;
    }
    // A list that has missed the last payment would let that one pass for this one.
    for (NewPayment::Share &share : payment.shares)
        share.balanceBefore = std::min(share.balanceBefore, m_balances.value(share.billId, qInf()));
    setPaymentSaving(true);
    const bool isBooked = co_await record(payment);
    if (!self) co_return false;
    setPaymentSaving(false);
    if (isBooked) noteBooked(payment);
    if (isBooked || isInDoubt(payment)) PosUpdates::sendInvoiceUpdate(paidIn);
    if (business->id() == paidIn && (isBooked || isInDoubt(payment))) reloadAfter(payment);
    co_return bool(isBooked);
}

QCoro::Task<bool> Payments::record(NewPayment payment)
{
    const QPointer self = this;
    const int session = Session::number();
    const auto isOver = [&] { return !self || session != Session::number(); };

    const bool isRepeated = m_unconfirmed.contains(payment.shares);
    if (isInDoubt(payment)) {
        if (isRepeated && co_await isOnItsBills(payment.shares)) co_return true; // it has turned up since
        // Even a bill that doesn't show it proves nothing: the server may still be at work on it.
        if (isOver() || !co_await askWhetherToSendAgain(payment.shares) || isOver()) co_return false;
    }

    const Reply reply = co_await Api::formdatarequest(u"paymentadd Api"_s, HttpMethod::post,
                                                      u"bills/payment/add"_s, formOf(payment));
    if (reply.succeeded()) co_return true;
    // A second one is also refused when the first has paid the bill meanwhile.
    const bool isUncertain = reply.outcome() == Reply::Uncertain;
    if (!isOver() && (isUncertain || isRepeated) && co_await isOnItsBills(payment.shares)) co_return true;
    if (isOver()) co_return false;

    if (isUncertain && !isRepeated) m_unconfirmed.append(payment.shares);
    utils::showWarning(isUncertain ? qsTr("paymentnotconfirmed") : reply.failure(qsTr("paymentnotadded")));
    co_return false;
}

bool Payments::isInDoubt(const NewPayment &payment) const
{
    return std::ranges::any_of(m_unconfirmed, std::bind_front(paysTheSame, payment.shares));
}

void Payments::noteBooked(const NewPayment &payment)
{
    m_unconfirmed.removeIf(std::bind_front(paysTheSame, payment.shares));
    for (const NewPayment::Share &share : payment.shares)
        m_balances.insert(share.billId, Money::rounded(share.balanceBefore - share.amount));
}

void Payments::forgetPayments()
{
    m_unconfirmed.clear();
    m_balances.clear();
}

void Payments::reloadAfter(const NewPayment &payment)
{
    accountOf(payment.partyId)->refresh(payment.billTypes);
    duePartyList->refresh();
    billList->refresh();
    m_invoiceList.getInvoiceList();
    Q_EMIT duesChanged();
}

PartyAccount *Payments::accountOf(int party)
{
    PartyAccount *account = &m_accounts.try_emplace(party, party).first->second;
    QQmlEngine::setObjectOwnership(account, QQmlEngine::CppOwnership);
    return account;
}

void Payments::setPaymentSaving(bool saving)
{
    m_paymentSaving = saving;
    Q_EMIT paymentSavingChanged();
}
