#include "purchase/purchase_editor.h"
#include "cart/closed/closed_bills.h"
#include "cart/save/savable.h"
#include "cart/scanning/awaited_goods.h"
#include "cart/sheets/serial_picker.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "stock/serial_numbers.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

PurchaseEditor::PurchaseEditor()
    : BillEditor(BillType::Purchase, {.limitsDiscount = true, .mayFallBelowZero = true})
{
    stock->freshenForBill(); // for the scanner: no picker lies beside this editor that would load it
}

// Nothing is said of payment: a purchase is saved as due, and paid from the party's page.
BillTerms PurchaseEditor::terms() const
{
    BillTerms terms = BillEditor::terms();
    if (m_totals.roundOffEnabled()) terms.roundOffAmount = terms.roundOffAmount.value_or(0);
    terms.invoiceNumber = m_invoiceNo.text().trimmed();
    terms.attachment = m_attachment.text();
    return terms;
}

QList<QuantityPlace> PurchaseEditor::unpriced() const
{
    QList<QuantityPlace> places = m_draft.places(&DraftLine::isUnpriced);
    places.removeIf([this](const QuantityPlace &place) { return m_free.contains(place); });
    return places;
}

static QString namesOf(const QList<QuantityPlace> &places, const BillDraft &draft)
{
    QStringList names;
    for (const DraftLine &line : draft.billItems())
        if (std::ranges::find(places, line.stockId, &QuantityPlace::stockId) != places.end())
            names += line.record().fullName();
    const QVariantMap which{
        {u"name"_s, names.first()}, {u"other"_s, names.last()}, {u"count"_s, int(names.size()) - 1}};
    if (names.size() > 2) return qsTr("nameandothers", which);
    return names.size() == 2 ? qsTr("nameandother", which) : names.first();
}

// Nobody could put it right: a saved purchase stays as it is. False: it is not to be saved now.
QCoro::Task<bool> PurchaseEditor::mayBookForNothing()
{
    const QList<QuantityPlace> places = unpriced();
    if (places.isEmpty()) co_return true;
    const QPointer self = this;
    DraftLock::Hold hold = m_draft.lock();
    const QString forNothing = qsTr("savefornothing");
    const QVariant answer = co_await dialogs::answerTo(
        {.title = qsTr("bookedfornothing", {{u"names"_s, namesOf(places, m_draft)}}),
         .message = qsTr("purchaseisfinal"),
         .iconName = u"warning"_s,
         .confirm = qsTr("enterprices"),
         .alternative = forNothing,
         .about = &m_draft});
    if (!self) co_return false;
    hold.reset();
    if (answer == forNothing) {
        m_free += places;
        co_return true;
    }
    if (answer.toBool()) enterPrices();
    co_return false;
}

// One sheet after the other, until one is left without a price. It saves nothing: nobody has seen the new
// total.
QCoro::Task<void> PurchaseEditor::enterPrices()
{
    const QPointer self = this;
    Q_EMIT pricesCalled();
    while (!unpriced().isEmpty()) {
        const QuantityPlace place = unpriced().first();
        co_await dialogs::childbottomsheet(u"PriceBottomSheet"_s,
                                           {{u"draft"_s, QVariant::fromValue(&m_draft)},
                                            {u"stockId"_s, place.stockId},
                                            {u"batchId"_s, place.batchId}});
        if (!self || unpriced().contains(place)) co_return;
    }
}

// Rather ₹100 off, typed as a percentage.
QCoro::Task<bool> PurchaseEditor::isWholeDiscountMeant()
{
    const BillTotals &totals = m_totals.figures();
    if (totals.discount == 0 || totals.finalTotal != 0) co_return true;
    const QPointer self = this;
    DraftLock::Hold hold = m_draft.lock();
    const bool isMeant = co_await dialogs::ask({.title = qsTr("savefornothing") + u'?',
                                                .message = qsTr("purchaseisfinal"),
                                                .iconName = u"warning"_s,
                                                .confirm = qsTr("savefornothing"),
                                                .suggestsCancel = true,
                                                .about = &m_draft});
    hold.reset();
    if (self && !isMeant) Q_EMIT m_totals.discountCalled(m_totals.typed().discountIsPercent);
    co_return isMeant;
}

// Empty: none.
QString PurchaseEditor::numberInStock() const
{
    for (const DraftLine &item : m_draft.billItems()) {
        const DraftLine line = m_draft.line(item.stockId).value_or(item);
        for (const QString &number : line.serialNumbers())
            if (line.refuses(number)) return number;
    }
    return {};
}

// Their list may not have come when they were entered, or another till has bought the same ones meanwhile.
static QCoro::Task<void> reloadNumbersOf(QList<DraftLine> lines)
{
    for (const DraftLine &line : lines)
        if (!line.serials().isEmpty()) co_await reloadSerialNumbers(line.stockId);
}

QCoro::Task<QString> PurchaseEditor::refusal()
{
    const QPointer self = this;
    if (numberInStock().isEmpty()) co_await reloadNumbersOf(m_draft.billItems());
    const QString number = self ? numberInStock() : QString();
    co_return number.isEmpty() ? QString()
                               : SerialPicker::refusalOf(BillDraft::SerialOutcome::InStock, number);
}

QCoro::Task<void> PurchaseEditor::savePurchaseBill()
{
    const QPointer self = this;
    if (m_draft.locked() || awaitedGoods->keepSave()) co_return;
    if (!m_draft.billItems().isEmpty() && !m_draft.hasParty())
        co_return Util::showSnackBar(qsTr("selectasupplier"));
    if (!isSavable(m_draft) || !co_await mayBookForNothing() || !self || !m_totals.areSavable()) co_return;
    if (!co_await isWholeDiscountMeant() || !self) co_return;
    closedBills->close(this, terms());
}
