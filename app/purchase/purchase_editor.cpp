#include "purchase/purchase_editor.h"
#include "cart/save/invoice_add.h"
#include "cart/sheets/serial_picker.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "stock/stock_list.h"

PurchaseEditor::PurchaseEditor(QObject *parent) : QObject(parent)
{
    stock->freshen(); // for the scanner: no picker lies beside this editor that would load it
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

// The list of numbers may have come late, or another till has booked one meanwhile. Empty: none.
QString PurchaseEditor::numberInStock() const
{
    for (const DraftLine &item : m_draft.billItems()) {
        const DraftLine line = m_draft.line(item.stockId).value_or(item);
        for (const QString &number : line.serialNumbers())
            if (line.refuses(number)) return number;
    }
    return {};
}

QCoro::Task<void> PurchaseEditor::savePurchaseBill()
{
    const QPointer self = this;
    if (!co_await m_scanner.awaitLookUps() || !self) co_return;
    if (!m_draft.billItems().isEmpty() && !m_draft.hasParty())
        co_return Util::showSnackBar(qsTr("selectasupplier"));
    // A purchase in doubt may have brought them itself.
    if (const QString number = numberInStock(); !number.isEmpty() && !m_draft.isInDoubt())
        co_return utils::showWarning(SerialPicker::refusalOf(BillDraft::SerialOutcome::InStock, number));
    co_await InvoiceAdd(&m_draft, terms());
}
