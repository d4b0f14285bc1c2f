#include "paper/escpos/printer_text.h"
#include <QTextBoundaryFinder>

QString printerText::cleaned(QString text)
{
    for (QChar &character : text) {
        if (character.category() == QChar::Other_Control || character == QChar::LineSeparator ||
            character == QChar::ParagraphSeparator)
            character = u' ';
    }
    return text.replace(u'’', u'\'').replace(u'´', u'\'').replace(u'»', u'"').replace(u'•', u'.');
}

QString printerText::firstLetters(const QString &text, int count)
{
    QTextBoundaryFinder letters(QTextBoundaryFinder::Grapheme, text);
    for (int i = 0; i < count; ++i)
        if (letters.toNextBoundary() < 0) return text;
    return text.left(letters.position());
}

QString printerText::takeRow(QString &text, int characters)
{
    if (text.size() <= characters) return std::exchange(text, {});

    const auto lastCut = [&](auto mayCutBefore) {
        qsizetype cut = characters;
        while (cut > 0 && !mayCutBefore(cut))
            --cut;
        return cut;
    };
    const auto inNumber = [&](qsizetype i) {
        return text[i].isDigit() || text[i] == u'.' || text[i] == u'%';
    };
    qsizetype cut = lastCut([&](qsizetype i) { return text[i] == u' ' || text[i] == u'('; });
    if (cut == 0) cut = lastCut([&](qsizetype i) { return !inNumber(i) || !inNumber(i - 1); });
    if (cut == 0) cut = characters;
    QString row = text.left(cut);
    while (row.endsWith(u' '))
        row.chop(1);
    text = text.sliced(cut).trimmed();
    return row;
}
