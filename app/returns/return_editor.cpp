#include "returns/return_editor.h"
#include "bills/get_bill.h"
#include "cart/save/invoice_add.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "returns/lines/return_products.h"
#include "returns/sheets/original_bills.h"
#include "stock/stock_list.h"
#include <cmath>

using namespace Qt::StringLiterals;

ReturnEditor::ReturnEditor(QObject *parent) : QObject(parent)
{
    connect(&m_items, &ReturnedLines::changed, this, [this] { m_totals.setGoods(m_items.subtotal()); });
    connect(&m_draft, &BillDraft::cleared, this, &ReturnEditor::beginAnew);
    beginAnew();
    stock->loadOnce(); // for the categories and the tracking of the billed products
}

void ReturnEditor::beginAnew()
{
    m_paymentMode = u"cash"_s;
    m_original.reset();
    Q_EMIT paymentModeChanged();
    Q_EMIT originalChanged();
}

void ReturnEditor::setPaymentMode(const QString &mode)
{
    if (m_draft.locked()) return;
    m_paymentMode = mode;
    Q_EMIT paymentModeChanged();
}

QString ReturnEditor::originalBillLabel() const
{
    return m_original ? OriginalBill::labelOf(*m_original) : QString();
}

QCoro::Task<void> ReturnEditor::pickOriginalBillThenSelectItems()
{
    const QPointer self = this;
    const QVariant key = co_await dialogs::childbottomsheet(u"OriginalBillPickerSheet"_s,
                                                            {{u"partyId"_s, m_draft.selectedParty().id}});
    if (!self || !key.isValid()) co_return;

    const Loading loading = dialogs::showLoading();
    const std::optional<Bill> bill = co_await getgetbill(key.toString());
    loading.close();
    if (!self || !bill) co_return;
    takeOver(*bill);
    openSelectItemsSheet();
}

static PartyListDatum partyOf(const Bill &bill)
{
    if (!bill.partyId && bill.partyName.isEmpty() && bill.contactNumber.isEmpty())
        return PartyListDatum::walkIn();
    return {.id = bill.partyId,
            .partyName = bill.partyName,
            .contactNumber = bill.contactNumber,
            .gstNumber = bill.gstNumber,
            .address = bill.address};
}

void ReturnEditor::takeOver(const Bill &original)
{
    if (m_draft.locked()) return;
    if (m_original && m_original->id != original.id) {
        m_items.clear();
        m_draft.setUnconfirmed({}); // the note that may have been saved is not this one
    }
    m_original = original;
    m_draft.setSelectedParty(partyOf(original));
    prefillChargesFromBill(original);
    Q_EMIT originalChanged();
}

// In full, however little comes back: the cashier checks them.
void ReturnEditor::prefillChargesFromBill(const Bill &bill)
{
    const auto textIfAny = [](double amount) { return amount > 0 ? Money::fmt(amount) : QString(); };
    if (bill.discountType == u"percent" || bill.discountType == u"percentage")
        m_totals.setDiscountPercent(textIfAny(bill.discountValue));
    else
        m_totals.setDiscountAmount(textIfAny(bill.discountValue));

    m_totals.setRoundOffEnabled(bill.roundoffAmount > 0);
    m_totals.setRoundOffAdd(bill.roundoffType == u"+");
    m_totals.setRoundOff(textIfAny(bill.roundoffAmount));

    AdditionalCharges *charges = m_draft.additionalCharges();
    for (const AdditionalChargeItem &earlier : QList(charges->rows()))
        charges->remove(earlier.chargeId);
    for (const ExtraCharge &charge : bill.extraCharges)
        charges->add(charge.chargeName, textIfAny(charge.amount));
}

void ReturnEditor::openSelectItemsSheet()
{
    if (billItems().isEmpty()) return Util::showSnackBar(qsTr("billwithoutitems"));
    dialogs::childbottomsheet(u"SelectItemsFromBillSheet"_s, {{u"editor"_s, QVariant::fromValue(this)}});
}

// The payment mode stays that of cash: it is the status that tells the server how the money goes back.
BillTerms ReturnEditor::terms() const
{
    BillTerms terms = m_totals.terms();
    if (m_totals.roundOffEnabled()) terms.roundOffAmount = terms.roundOffAmount.value_or(0);
    terms.paymentStatus = m_paymentMode;
    terms.invoiceDate = m_date.picked();
    terms.note = m_note.text().trimmed();
    terms.productsOverride = returnProductsForApi(m_items.rows());
    if (m_original) {
        terms.refBillId = m_original->id;
        terms.orderId = m_original->orderId;
    }
    return terms;
}

QCoro::Task<void> ReturnEditor::saveCreditNote()
{
    // Even a credit note of nothing would close the original to any later return.
    if (!m_items.takesAnythingBack()) co_return Util::showSnackBar(qsTr("addreturneditem"));
    if (std::isnan(m_items.subtotal())) co_return Util::showSnackBar(qsTr("returnpriceunknown"));
    co_await InvoiceAdd(&m_draft, terms());
}
