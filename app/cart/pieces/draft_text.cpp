#include "cart/pieces/draft_text.h"

DraftText::DraftText(BillDraft *draft) : QObject(draft), m_draft(draft)
{
    connect(draft, &BillDraft::cleared, this, [this] {
        m_text.clear();
        Q_EMIT changed();
    });
}

void DraftText::setText(const QString &text)
{
    if (!m_draft->locked()) m_text = text;
    Q_EMIT changed(); // a field that was refused returns to this text
}
