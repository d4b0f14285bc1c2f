#include "payments/upi/upi_collection.h"
#include "business/add_busines_provider.h"
#include "business/settings/upi_link.h"
#include "business/walk_in_name.h"
#include "core/formats/money.h"
#include "dialogs/dialogs.h"
#include "payments/payments.h"

using namespace Qt::StringLiterals;

static int shownSheets = 0;

bool UpiCollection::isAnyShown()
{
    return shownSheets > 0;
}

UpiCollection::UpiCollection(const BillHead &bill, double amount, const QList<UpiListDatum> &ids,
                             QObject *parent)
    : QObject(parent),
      m_bill(bill),
      m_amount(amount)
{
    const auto chosen = std::ranges::find_if(ids, &UpiListDatum::isDefault);
    m_upiId = chosen != ids.end() ? chosen->upiId : ids.value(0).upiId;
}

QCoro::Task<void> UpiCollection::showSheet()
{
    const QPointer self = this;
    // A stray press beside it must not take the code from under the customer's phone.
    constexpr bool barrierDismissible = false, showCloseButton = false;
    const Answer sheet = m_sheet =
        Util::showAdaptiveSheet(u"CollectPaymentSheet"_s, {{u"collection"_s, QVariant::fromValue(this)}},
                                barrierDismissible, showCloseButton);
    ++shownSheets;
    co_await sheet;
    --shownSheets;
    if (!self) co_return;
    if (m_payment == NotTried) Q_EMIT skipped();
    if (m_payment == InDoubt || m_payment == Refused) Q_EMIT leftInDoubt();
}

QString UpiCollection::partyName() const
{
    return m_bill.partyName.isEmpty() ? m_bill.bussinessName : shownPartyName(m_bill.partyName);
}

QString UpiCollection::amountText() const
{
    return Money::rupees(m_amount);
}

QString UpiCollection::upiLink() const
{
    return upiPaymentLink(m_upiId, m_amount, m_bill.invoiceId);
}

void UpiCollection::askFor(double amount, const BillHead &bill)
{
    m_bill = bill;
    if (amount == m_amount) return;
    m_amount = amount;
    Q_EMIT changed();
    if (amount <= 0) Q_EMIT nothingDue();
}

QCoro::Task<void> UpiCollection::confirmAndPrint(int paymentMode)
{
    if (m_payment == UnderWay || m_payment == Booked) co_return;
    const QPointer self = this;
    const NewPayment payment{.partyId = m_bill.partyId,
                             .paymentMode = paymentMode,
                             .paymentDate = QLocale::c().toString(QDate::currentDate(), u"yyyy/MM/dd"),
                             .utr = {},
                             .note = {},
                             .shares = {{m_bill.id, m_amount, m_bill.balanceDueAmount.value_or(0)}}};
    m_payment = UnderWay;
    const bool isBooked = co_await payments->paymentadd(payment);
    if (!self) co_return;
    const bool isInDoubt = !paymentsInDoubt.like(SentPayment::of(payment, business->id())).isEmpty();
    m_payment = isBooked ? Booked : isInDoubt ? InDoubt : Refused;
    if (isBooked)
        Q_EMIT confirmed();
    else if (m_sheet.isGiven())
        Q_EMIT leftInDoubt();
    else if (!isInDoubt)
        Q_EMIT refused();
}
