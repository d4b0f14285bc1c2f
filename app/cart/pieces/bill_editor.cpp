#include "cart/pieces/bill_editor.h"

BillEditor::BillEditor(BillType type, const TotalsRules &rules, const QString &dateFormat)
    : m_draft(type, this),
      m_totals(&m_draft, rules),
      m_date(&m_draft, dateFormat),
      m_note(&m_draft)
{
}

BillTerms BillEditor::terms() const
{
    BillTerms terms = m_totals.terms();
    terms.invoiceDate = m_date.picked();
    terms.note = m_note.text().trimmed();
    return terms;
}
