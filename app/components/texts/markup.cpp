#include "components/texts/markup.h"

using namespace Qt::StringLiterals;

static QString escaped(const QString &text)
{
    return text.toHtmlEscaped().replace(u'\n', "<br>"_L1).replace("  "_L1, "&nbsp; "_L1);
}

QString Markup::withBoldTail(const QString &lead, const QString &tail, const QColor &tailColour)
{
    return u"%1<b><font color=\"%2\">%3</font></b>"_s.arg(escaped(lead), tailColour.name(), escaped(tail));
}

QString Markup::highlighted(const QString &text, const QString &query, const QColor &colour)
{
    const qsizetype at = query.isEmpty() ? -1 : text.indexOf(query, 0, Qt::CaseInsensitive);
    if (at < 0) return escaped(text);
    const QString style = u"color:%1;font-weight:700;background-color:rgba(%2,%3,%4,10%)"_s.arg(colour.name())
                              .arg(colour.red())
                              .arg(colour.green())
                              .arg(colour.blue());
    return u"%1<span style=\"%2\">%3</span>%4"_s.arg(escaped(text.first(at)), style,
                                                     escaped(text.sliced(at, query.size())),
                                                     escaped(text.sliced(at + query.size())));
}
