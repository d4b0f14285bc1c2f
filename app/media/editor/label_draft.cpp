/*
 * Copies a label out of the edits, lets it be changed on its own, and writes it back in done(),
 * which needs a begin() before it.
 */
#include "media/editor/label_draft.h"

using namespace Qt::StringLiterals;

static constexpr std::array FontLabels{"Aa"_L1, "AA"_L1, "Sr"_L1, "Mo"_L1}; // in the order of TextFontStyle

QString LabelDraft::fontLabel() const
{
    return FontLabels[int(fontStyle)];
}

void LabelDraft::begin(PictureEdits *edits, int existing)
{
    m_edits = edits;
    m_existing = existing;
    // For -1, value() returns a default TextItem, so a new label starts without the text and style
    // of the last one.
    TextItem::operator=(edits->values().texts.value(existing));
    Q_EMIT changed();
}

void LabelDraft::nextFontStyle()
{
    // Wraps round after the last style: (3 + 1) % 4 is 0.
    fontStyle = TextFontStyle((int(fontStyle) + 1) % FontLabels.size());
    Q_EMIT changed();
}

void LabelDraft::done()
{
    // Ends the draft even if the text is blank, so a second call adds no second label.
    PictureEdits *edits = std::exchange(m_edits, nullptr);
    TextItem label = *this;
    label.text = text.trimmed();
    if (!edits || label.text.isEmpty()) return;
    m_existing < 0 ? edits->addText(label) : edits->replaceText(m_existing, label);
}
