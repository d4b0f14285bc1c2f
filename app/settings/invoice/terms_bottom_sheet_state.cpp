/*
 * Holds the typed terms as rows whose ids come from a counter that only rises, so an edit still
 * finds its row after others have gone. Blank rows may stand while typing; save() trims each term
 * and drops the empty ones.
 */
#include "settings/invoice/terms_bottom_sheet_state.h"
#include "core/pages/this_page.h"

bool TermsBottomSheetState::canAddMore() const
{
    // Only the last row counts: after "Cash only" another may follow, after two spaces none.
    return !m_rows.rows().isEmpty() && !m_rows.rows().last().term.trimmed().isEmpty();
}

void TermsBottomSheetState::open(const QStringList &terms)
{
    for (const QString &term : terms)
        append(term);
    if (terms.isEmpty()) append({});
}

void TermsBottomSheetState::addField()
{
    if (canAddMore()) append({});
}

void TermsBottomSheetState::setField(int rowId, const QString &term)
{
    m_rows.update(rowId, [term](TermRow &row) { row.term = term; });
    Q_EMIT changed();
}

void TermsBottomSheetState::removeField(int rowId)
{
    if (m_rows.count() == 1) return setField(rowId, {});
    m_rows.remove(rowId);
    Q_EMIT changed();
}

void TermsBottomSheetState::save()
{
    QStringList terms;
    for (const TermRow &row : m_rows.rows())
        if (const QString term = row.term.trimmed(); !term.isEmpty()) terms += term;
    ThisPage::close(this, terms);
}

void TermsBottomSheetState::append(const QString &term)
{
    m_rows.append({TermRow{++m_lastRowId, term}});
    Q_EMIT changed();
}
