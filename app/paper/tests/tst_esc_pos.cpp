/*
 * Tests the receipt printer's output in two ways: a few short jobs are compared byte for byte, and
 * the rest are read back with readReceipt and judged by their lines and pictures. The reader has
 * its own test that it refuses wrong jobs, since the others rely on an empty fault. Cutting of
 * text and paper sizes are tested directly.
 */
#include "paper/escpos/esc_pos.h"
#include "paper/escpos/printer_text.h"
#include "paper/tests/receipt_reader.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// Looks at the full height of the columns from "from" up to but not including "to". Greys below
// 128 count as ink.
static bool hasInk(const QImage &picture, int from, int to)
{
    for (int y = 0; y < picture.height(); ++y)
        for (int x = from; x < to; ++x)
            if (qGray(picture.pixel(x, y)) < 128) return true;
    return false;
}

class EscPosTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void writesASmallReceiptByteForByte()
    {
        // Nine dots need two bytes a row, so the last dot tests the padding. Grey 127 has to
        // print, 128 and the transparent rest must not: the rows become 80 00 and 00 80.
        QImage picture(9, 2, QImage::Format_ARGB32);
        picture.fill(Qt::transparent);
        picture.setPixel(0, 0, qRgb(127, 127, 127));
        picture.setPixel(1, 0, qRgb(128, 128, 128));
        picture.setPixel(8, 1, qRgb(0, 0, 0));

        EscPos printer(Roll::Mm80);
        printer.rasterImage(picture);
        printer.text("Cafe’s", {Align::Centre});
        printer.rule();
        // Widths are twelfths of the line, here 48 dots each. The figures end 6 dots before their
        // columns do: 7 × 48 - 6 - 12 = 318 for "2", and 576 - 6 - 48 = 522 for "9.00".
        printer.row({{"Tea", 5}, Cell::figure("2", 2), Cell::figure("9.00", 5, true)});
        printer.row({Cell::figure("T", 12, true)});
        printer.bitImage(picture.copy(0, 0, 2, 2));
        printer.feed(1);
        printer.cut();

        // Written out by hand, with one string for each call except that the cut's is joined to
        // none of the others. The curly apostrophe becomes 27, a plain one.
        const QByteArray expected = QByteArray::fromHex(
            "1b6131 1c2e 1d763000 0200 0200 8000 0080"
            "1b240000 1b4500 1b4d00 1c2e 436166652773 0a"
            "1b240000 1b6130 1c2e" +
            QByteArray(48, '-').toHex() +
            "0a"
            "1b240000 1c2e 546561 1b243e01 1c2e 32 1b240a02 1b4501 1c2e 392e3030 0a" // at 318 and 522
            "1b240000 1b6132 1c2e 54 0a"
            "1b6131 1c2e 1b3300 1b2a21 0200 800000 000000 0a 1b32"
            "1b6401"
            "0a0a0a0a0a 1d5631");
        QCOMPARE(printer.bytes().toHex(' '), expected.toHex(' '));
        // Reads the expected bytes, not the printed ones, so the reader is held to the same job.
        QCOMPARE(readReceipt(expected).fault, QString());
    }

    // Alignment, bold and font are sent even at their defaults, as the printer may still have
    // those of an earlier job. The code table is sent again just before the accented letter.
    void repeatsTheCodeTableAndUndoesTheStyleOfTheJobBefore()
    {
        EscPos printer(Roll::Mm58, PrinterFont::B);
        printer.selectCp1252();
        printer.text("é");
        QCOMPARE(printer.bytes(),
                 QByteArray::fromHex("1b7410 1b240000 1b6130 1b4500 1b4d01 1c2e 1b7410 e9 0a"));
    }

    void laysOutRows_data()
    {
        QTest::addColumn<Cells>("cells");
        QTest::addColumn<QStringList>("printed");
        const auto figure = [](const char *text, int width) { return Cell::figure(text, width); };

        // Two twelfths of 48 characters are 8, of which one stays free as a gap, so 7 letters fit.
        QTest::newRow("a text goes on below")
            << Cells{{"abcdefghij", 2}, {"k", 10}} << QStringList{"abcdefg|k", "hij"};
        QTest::newRow("a word stays whole")
            << Cells{{"Toor Dal Unpolished", 3}, {"k", 9}} << QStringList{"Toor Dal|k", "Unpolished"};
        QTest::newRow("a number in a text stays whole")
            << Cells{{"Boxes (18.00%)", 3}, {"k", 9}} << QStringList{"Boxes|k", "(18.00%)"};
        QTest::newRow("but not if it is longer than the column")
            << Cells{{"123456789", 2}, {"k", 10}} << QStringList{"1234567|k", "89"};
        // "12345.00" has 8 letters and needs 9 with its gap, one more than its column. The text
        // gives it up and keeps 18 letters of its 20 places.
        QTest::newRow("a figure takes room from the text")
            << Cells{{"abcdefghijklmnopqrs", 5},
                     figure("1234567", 2),
                     figure("12345678.00", 3),
                     figure("12345.00", 2)}
            << QStringList{"abcdefghijklmnopqr|1234567|12345678.00|12345.00", "s"};
        QTest::newRow("or from its right")
            << Cells{figure("1180.00", 1), {"text", 11}} << QStringList{"1180.00|text"};
        // Two figures of 20 leave too little beside them for "Freight", and two of 25 are more
        // than the 48 characters of a line.
        const QString wide(20, u'9'), huge(25, u'9');
        QTest::newRow("a text that would be crushed goes above")
            << Cells{{"Freight", 6}, Cell::figure(wide, 3), Cell::figure(wide, 3)}
            << QStringList{"Freight", wide + '|' + wide};
        QTest::newRow("figures too long for one row")
            << Cells{Cell::figure(huge, 6), Cell::figure(huge, 6)} << QStringList{huge, huge};
        // Without selectCp1252() the accented letter cannot be sent as a byte, so the whole row is
        // drawn.
        QTest::newRow("no code table, no accents")
            << Cells{{"Café ½", 6}, {"k", 6}} << QStringList{"[picture]"};
        // Control characters, U+0085 among them, come out as spaces, and signs without a plain
        // equal as similar ones.
        QTest::newRow("commands in a text")
            << Cells{{"a\x1bp\n\x1dV\u0085b", 6}, {"•»´", 6}} << QStringList{"a p  V b|.\"'"};
    }

    void laysOutRows()
    {
        QFETCH(Cells, cells);
        EscPos printer(Roll::Mm80);
        printer.row(cells);
        const ReadReceipt read = readReceipt(printer.bytes());
        QCOMPARE(read.fault, QString());
        QTEST(read.texts(), "printed");
    }

    void drawsWhatLatin1LacksInTheSameColumns()
    {
        for (const Roll roll : allRolls) {
            const int dots = dotsOn(roll);
            EscPos printer(roll);
            printer.row({{"चाय", 6}, Cell::figure("12345.00", 1), {"", 5}});
            // The same row in plain letters shows where the figure belongs; the drawn row is
            // measured against it below.
            printer.row({{"Tea", 6}, Cell::figure("12345.00", 1), {"", 5}});
            printer.text("₹ 5", {Align::Right});
            printer.heading(u"शर्मा जनरल स्टोर "_s.repeated(3) + QString(60, u'i'));
            const ReadReceipt read = readReceipt(printer.bytes(), dots);
            QCOMPARE(read.fault, QString());
            QCOMPARE(read.texts(), QStringList({"[picture]", "Tea|12345.00", "[picture]", "[picture]"}));

            const QImage row = read.lines[0].picture, line = read.lines[2].picture;
            const ReadReceipt::Piece figure = read.lines[1].pieces[1];
            QCOMPARE(row.size(), line.size()); // one line high
            QCOMPARE(row.width(), dots);
            // Ink at the left edge and none up to the figure: the word is drawn in its own column.
            // The next check does the same for the figure's right end.
            QVERIFY(hasInk(row, 0, 10) && !hasInk(row, 60, figure.left - 12));
            QVERIFY(hasInk(row, figure.right - 5, figure.right) && !hasInk(row, figure.right + 1, dots));
            QVERIFY(!hasInk(line, 0, dots - 50) && hasInk(line, dots - 5, dots));
            QCOMPARE(read.lines[3].picture.width(), roll == Roll::Mm80 ? 560 : 400);
        }
    }

    void sendsAHighPictureInParts()
    {
        QImage picture(8, 3000, QImage::Format_RGB32);
        picture.fill(Qt::white);
        // One black dot in the very last row shows that no part was dropped or cut.
        picture.setPixel(0, 2999, qRgb(0, 0, 0));
        EscPos printer(Roll::Mm80);
        printer.rasterImage(picture);
        const ReadReceipt read = readReceipt(printer.bytes());
        QCOMPARE(read.fault, QString());
        // The picture is centred, so it starts at (576 - 8) / 2 = 284. Comparing the full height
        // of the paper also rules out gaps between the parts.
        QCOMPARE(read.paper.copy(284, 0, 8, read.paper.height()), picture);
    }

    void cutsBetweenWholeLetters()
    {
        // The second letter is a cluster of several code points, and the emoji below is two UTF-16
        // units; each counts as one letter.
        QCOMPARE(printerText::firstLetters("रक्षाबंधन", 2), "रक्षा");
        QCOMPARE(printerText::firstLetters("a😀b", 2), "a😀");
        QCOMPARE(printerText::firstLetters("Tea", 16), "Tea");
    }

    void knowsTheRollOfAPaperSize()
    {
        for (const char *size : {"2 inch", "58mm", "72mm"})
            QCOMPARE(rollOf(size), Roll::Mm58);
        // An empty size may be unknown, so a default of 80 mm is allowed here.
        for (const char *size : {"3 inch", "80mm", ""})
            QCOMPARE(rollOf(size).value_or(Roll::Mm80), Roll::Mm80);
        // The default is the other roll on purpose: only a size that was recognised gives 80 mm,
        // and an unknown one below falls back to 58 mm.
        QCOMPARE(rollOf("3 inch").value_or(Roll::Mm58), Roll::Mm80);
        QCOMPARE(rollOf("4 inch").value_or(Roll::Mm58), Roll::Mm58);
        QCOMPARE(rollOf(paperSizeOf(rollOf("4 inch"))), std::nullopt); // it is saved again with the others
    }

    void theReaderRefusesWhatItDoesNotKnow()
    {
        // Among them are an unknown alignment, a position without its number, a letter without a
        // line feed, and a picture of two rows with one byte. In the last, two letters reach dot
        // 24 and the third is placed at dot 1.
        for (const char *bytes :
             {"1b40", "1d2100", "07", "1b6133", "1b24", "61", "1d763000 0100 0200 ff", "6161 1b240100 61 0a"})
            QVERIFY2(!readReceipt(QByteArray::fromHex(bytes)).fault.isEmpty(), bytes);
    }
};

QUORVAN_TEST(EscPosTest)
#include "tst_esc_pos.moc"
