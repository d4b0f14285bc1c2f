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
    const auto inNumber = [&text](qsizetype i) {
        return i < text.size() && (text[i].isDigit() || text[i] == u'.' || text[i] == u'%');
    };
    qsizetype cut = characters;
    while (cut > 0 && inNumber(cut) && inNumber(cut - 1))
        --cut;
    const QString row = text.left(cut > 0 ? cut : characters);
    text.remove(0, row.size());
    return row;
}
