#include "receipt/bill_invoice_screen_state.h"
#include "bills/get_bill.h"
#include "business/common_provider.h"
#include "core/at_most.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "payments/upi/upi_collection.h"
#include "printing/printers/printer_preferences.h"
#include "receipt/bill_files.h"
#include "receipt/slip/slip_rows.h"
#include <QCoroTimer>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

// A page's state outlives its closing by a moment.
static bool isOpen(const QObject *state)
{
    const OpenPage *page = ThisPage::of(state);
    return page && page->isOpen();
}

static bool goesToChat(const Bill &bill)
{
    return !bill.isCancelled() && !bill.partyUserId.isEmpty() &&
           tillSettings->posSettings()->isPermissionIdOn(PosSettings::SendBill, true);
}

BillInvoiceScreenState::BillInvoiceScreenState(QObject *parent) : QObject(parent)
{
    connect(tillSettings->posSettings(), &ListLoader::stateChanged, this, &BillInvoiceScreenState::layOut);
    connect(tillSettings->invoiceSettings(), &ListLoader::stateChanged, this,
            &BillInvoiceScreenState::layOut);
    connect(tillSettings->upiIds(), &ListLoader::stateChanged, this, &BillInvoiceScreenState::codeChanged);
}

BillInvoiceScreenState::~BillInvoiceScreenState()
{
    m_retry.give(); // lets a load end that waits for it
}

QCoro::Task<void> BillInvoiceScreenState::openingSequence()
{
    const QPointer self = this;
    if (m_autoPrint) m_ownPrint.emplace();
    co_await QCoro::sleepFor(300ms); // a page that is left at once asks nothing
    if (!isOpen(self) || !co_await load()) co_return;

    if (m_fromCreate && goesToChat(*m_bill)) {
        co_await billFiles::sendInvoiceToPartyChat(*m_bill);
        if (!isOpen(self)) co_return;
    }

    const bool isCollecting = co_await collect();
    if (!isOpen(self)) co_return;
    const bool isPrinted = m_printAction.busy() || m_printAction.copies() > 0; // the user was faster
    if (!isCollecting && m_autoPrint && !m_bill->isDraft() && !isPrinted) co_await printByItself();
    if (!self) co_return;
    m_ownPrint.reset();
    Q_EMIT opened();
}

QCoro::Task<bool> BillInvoiceScreenState::load()
{
    const QPointer self = this;
    do {
        setBill({}, true);
        // Side by side; the bill is shown as soon as it is there.
        auto settings = BillSettings::refresh();
        const FetchedBill fetched = co_await fetchBill(m_orderId);
        if (!isOpen(self)) break;
        m_failure = fetched.failure;
        const Answer retry = m_retry = Answer();
        setBill(fetched.bill, false);

        if (fetched.bill) {
            co_await settings;
            co_return isOpen(self);
        }
        m_ownPrint.reset(); // now it is up to the user
        co_await retry;
    } while (isOpen(self));
    co_return false;
}

// Only on a sale does the customer owe the shop.
double BillInvoiceScreenState::amountToCollect() const
{
    const bool isByUpi = m_paymentMode == PaymentMethodResult::Upi;
    if (!isByUpi || !m_bill->isPublished() || m_bill->billType != BillType::Sale) return 0;
    return std::min(m_amountDue.toDouble(), m_bill->balanceDueAmount.value_or(0));
}

QCoro::Task<bool> BillInvoiceScreenState::collect()
{
    const QPointer self = this;
    UpiIds *ids = tillSettings->upiIds();
    const bool isDue = amountToCollect() > 0;
    if (isDue && !ids->wasLoaded()) co_await atMost(5s, ids->UPIList());
    if (!isOpen(self)) co_return false;
    m_isCodeMissing = isDue && !ids->wasLoaded();
    Q_EMIT codeChanged();
    if (!isDue || ids->rows().isEmpty()) co_return false;

    auto *collection = new UpiCollection(*m_bill, amountToCollect(), ids->rows(), this);
    connect(collection, &UpiCollection::confirmed, this, [this] { onConfirmed(); });
    connect(collection, &UpiCollection::leftInDoubt, this, [this] { checkBalance(); });
    setUpiPayload(collection->upiLink());
    collection->showSheet();
    co_return true;
}

// The bill is read anew: it may have been paid in another way meanwhile.
QCoro::Task<void> BillInvoiceScreenState::findCode()
{
    const QPointer self = this;
    m_isFindingCode = true;
    Q_EMIT codeChanged();
    const std::optional<Bill> bill = co_await getgetbill(m_orderId);
    if (!isOpen(self)) co_return;
    if (bill) {
        setBill(bill, false);
        co_await collect();
        if (!self) co_return;
    }
    m_isFindingCode = false;
    Q_EMIT codeChanged();
}

bool BillInvoiceScreenState::isCodeMissing() const
{
    return m_isCodeMissing && !tillSettings->upiIds()->areNone();
}

QCoro::Task<void> BillInvoiceScreenState::onConfirmed()
{
    setUpiPayload({});
    if (co_await load()) printByItself();
}

// The code comes back only when the money is known to be due: it must not invite to pay twice.
QCoro::Task<void> BillInvoiceScreenState::checkBalance()
{
    const QPointer self = this;
    const QString link = m_upiPayload;
    setUpiPayload({});
    const std::optional<Bill> bill = (co_await fetchBill(m_orderId)).bill;
    if (!isOpen(self) || !bill || !m_bill) co_return;
    const bool isStillDue = bill->isPublished() && bill->balanceDueAmount == m_bill->balanceDueAmount;
    setBill(bill, false);
    if (isStillDue) setUpiPayload(link);
}

void BillInvoiceScreenState::share()
{
    if (canShare()) billFiles::share(*m_bill, this);
}

QCoro::Task<void> BillInvoiceScreenState::printIfAgreed()
{
    const QPointer self = this;
    const int copies = m_printAction.copies();
    const QVariant answer = co_await Util::showAdaptiveSheet(u"PrintQuestionSheet"_s);
    if (!answer.isValid() || !isOpen(self)) co_return;
    const bool isElsewhere = answer == u"change"_s;
    if (isElsewhere || m_printAction.copies() == copies)
        m_printAction.handlePrint(isElsewhere);
    else // the copy that he wants came out by itself under the question
        Util::showSnackBar(qsTr("billsenttoprinter"));
}

// Whether the shop wants that is one of its settings. Without them the user is told, but not kept waiting
// again.
QCoro::Task<void> BillInvoiceScreenState::printByItself()
{
    if (!printerPreferences::autoPrint()) co_return;
    if (const QString failure = BillSettings::failure(); !failure.isEmpty())
        Util::showSnackBar(qsTr("nothingprinted", {{"why", failure}}));
    else if (tillSettings->posSettings()->isPermissionIdOn(PosSettings::PrintBill, false))
        co_await m_printAction.printByItself();
}

QVariantList BillInvoiceScreenState::rows() const
{
    QVariantList rows;
    for (const SlipRow &row : m_rows)
        rows += QVariant::fromValue(row);
    return rows;
}

void BillInvoiceScreenState::setBill(const std::optional<Bill> &bill, bool loading)
{
    m_bill = bill;
    m_billLoading = loading;
    m_printAction.setBill(bill);
    layOut();
    Q_EMIT billChanged();
}

void BillInvoiceScreenState::setUpiPayload(const QString &link)
{
    m_upiPayload = link;
    m_printAction.setUpiLink(link);
    layOut();
}

void BillInvoiceScreenState::layOut()
{
    const SlipRows rows = m_bill ? slipRows(*m_bill, BillSettings::current(), m_upiPayload) : SlipRows();
    if (rows == m_rows) return; // the view keeps its place
    m_rows = rows;
    Q_EMIT rowsChanged();
}
