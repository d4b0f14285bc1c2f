/*
 * Makes rich text out of plain strings for labels: each piece goes through escaped() first, and
 * only then is the styling put around it.
 */
#include "components/texts/markup.h"
#include <QTextBoundaryFinder>

using namespace Qt::StringLiterals;

static QString escaped(const QString &text)
{
    // The escaping has to come first, or it would also turn the line breaks and hard blanks added
    // here into visible characters.
    return text.toHtmlEscaped().replace(u'\n', "<br>"_L1).replace("  "_L1, "&nbsp; "_L1);
}

QString Markup::withBoldTail(const QString &lead, const QString &tail, const QColor &tailColour)
{
    // All three parts go into one arg() call, which fills them in a single pass; a "%3" inside a
    // name therefore stays as it is.
    return u"%1<b><font color=\"%2\">%3</font></b>"_s.arg(escaped(lead), tailColour.name(), escaped(tail));
}

QString Markup::highlighted(const QString &text, const QString &query, const QColor &colour)
{
    constexpr auto form = QString::NormalizationForm_C; // as SearchTexts finds it
    // Positions found in the normalized text don't fit the original, so every piece below is cut
    // from `whole`.
    const QString whole = text.normalized(form), wanted = query.normalized(form);
    const qsizetype found = wanted.isEmpty() ? -1 : whole.indexOf(wanted, 0, Qt::CaseInsensitive);
    if (found < 0) return escaped(text);
    // A letter is drawn with its signs, or not at all.
    QTextBoundaryFinder letters(QTextBoundaryFinder::Grapheme, whole);
    letters.setPosition(found);
    // A match that begins or ends inside a letter with its signs is widened to the whole letter,
    // backwards here and forwards for `end`.
    const qsizetype at = letters.isAtBoundary() ? found : letters.toPreviousBoundary();
    letters.setPosition(found + wanted.size());
    const qsizetype end = letters.isAtBoundary() ? letters.position() : letters.toNextBoundary();
    const QString style = u"color:%1;font-weight:700;background-color:rgba(%2,%3,%4,10%)"_s.arg(colour.name())
                              .arg(colour.red())
                              .arg(colour.green())
                              .arg(colour.blue());
    return u"%1<span style=\"%2\">%3</span>%4"_s.arg(
        escaped(whole.first(at)), style, escaped(whole.sliced(at, end - at)), escaped(whole.sliced(end)));
}
