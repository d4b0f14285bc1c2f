#include "purchase/purchase_editor.h"
#include "cart/save/invoice_add.h"
#include "cart/sheets/serial_picker.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "stock/serial_numbers.h"
#include "stock/stock_list.h"

PurchaseEditor::PurchaseEditor(QObject *parent) : QObject(parent)
{
    stock->freshenForBill(); // for the scanner: no picker lies beside this editor that would load it
}

// Nothing is said of payment: a purchase is saved as due, and paid from the party's page.
BillTerms PurchaseEditor::terms() const
{
    BillTerms terms = m_totals.terms();
    if (m_totals.roundOffEnabled()) terms.roundOffAmount = terms.roundOffAmount.value_or(0);
    terms.invoiceDate = m_date.picked();
    terms.invoiceNumber = m_invoiceNo.text().trimmed();
    terms.attachment = m_attachment.text();
    terms.note = m_note.text().trimmed();
    return terms;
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

QCoro::Task<bool> PurchaseEditor::areNumbersNew()
{
    const QPointer self = this;
    if (m_draft.isInDoubt()) co_return true; // it may have brought them itself
    if (numberInStock().isEmpty()) co_await reloadNumbersOf(m_draft.billItems());
    const QString number = self ? numberInStock() : QString();
    if (!number.isEmpty())
        utils::showWarning(SerialPicker::refusalOf(BillDraft::SerialOutcome::InStock, number));
    co_return number.isEmpty();
}

QCoro::Task<void> PurchaseEditor::savePurchaseBill()
{
    const QPointer self = this;
    if (!co_await m_scanner.awaitLookUps() || !self) co_return;
    if (!m_draft.billItems().isEmpty() && !m_draft.hasParty())
        co_return Util::showSnackBar(qsTr("selectasupplier"));
    co_await InvoiceAdd(&m_draft, terms(), {}, [this] { return areNumbersNew(); });
}
