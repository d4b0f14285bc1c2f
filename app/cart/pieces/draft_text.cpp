#include "cart/pieces/draft_text.h"

DraftText::DraftText(BillDraft *draft) : QObject(draft), m_draft(draft) {}

void DraftText::setText(const QString &text)
{
    if (text != m_text && !m_draft->locked()) m_text = text;
    Q_EMIT changed(); // a field that was refused returns to this text
}
