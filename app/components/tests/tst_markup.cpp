/*
 * Checks the markup by loading it into a text document, as a reader would see it: the plain text
 * must come out unchanged, and the bold pieces show what was marked. Text that looks like tags
 * must therefore survive as letters.
 */
#include "components/texts/markup.h"
#include "testing/testing.h"
#include <QTextBlock>
#include <QTextDocument>

using namespace Qt::StringLiterals;

class MarkupTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void highlight_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("query");
        QTest::addColumn<QString>("marked");
        QTest::newRow("own letters, whatever the case") << u"Paneer Tikka"_s << u"TIK"_s << u"Tik"_s;
        // The text has a second "a" at its end; marking both would give "aa".
        QTest::newRow("first only") << u"Paneer Tikka"_s << u"a"_s << u"a"_s;
        QTest::newRow("not found") << u"Paneer Tikka"_s << u"xyz"_s << QString();
        QTest::newRow("no query") << u"Paneer Tikka"_s << QString() << QString();
        QTest::newRow("markup is text") << u"<img src=x> & co"_s << u"src"_s << u"src"_s;
        // The query is one code point, the text has the same letter as two. They must match, and
        // the marked part keeps the text's own spelling.
        QTest::newRow("a letter and its dot") << u"गु\u0921\u093C"_s << u"\u095C"_s << u"\u0921\u093C"_s;
        // The vowel sign belongs to the letter before it, so both are marked though only the
        // letter was asked for.
        QTest::newRow("a letter with its signs") << u"पनीर"_s << u"न"_s << u"नी"_s;
        QTest::newRow("query is text") << u"a <b> b"_s << u"<b>"_s << u"<b>"_s;
    }

    void highlight()
    {
        QFETCH(QString, text);
        QFETCH(QString, query);
        QTextDocument document;
        document.setHtml(Markup::highlighted(text, query, Qt::blue));
        QCOMPARE(document.toPlainText(), text);
        QString marked;
        for (auto part = document.firstBlock().begin(); !part.atEnd(); ++part)
            if (part.fragment().charFormat().fontWeight() == QFont::Bold) marked += part.fragment().text();
        QTEST(marked, "marked");
    }

    void boldTail()
    {
        QTextDocument document;
        document.setHtml(Markup::withBoldTail(u"Paid to: "_s, u"<i>Asha</i>"_s, Qt::black));
        QCOMPARE(document.toPlainText(), u"Paid to: <i>Asha</i>"_s);
    }
};

QUORVAN_TEST(MarkupTest)
#include "tst_markup.moc"
