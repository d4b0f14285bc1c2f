#include "core/formats/money.h"
#include "paper/escpos/esc_pos.h"
#include "paper/receipts/receipts.h"
#include "paper/tests/receipt_reader.h"
#include "paper/tests/saved_bills.h"
#include "scanner/codes.h"
#include "testing/kept_pictures.h"
#include "testing/testing.h"
#include <QRegularExpression>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

static QByteArray bytesOf(const QString &layout, const BillOnPaper &paper)
{
    return layout == "bill"        ? receipts::bill(paper)
           : layout == "bluetooth" ? receipts::bluetooth(paper)
                                   : receipts::counter(paper);
}

static ReadReceipt printed(const QString &layout, const BillOnPaper &paper)
{
    return readReceipt(bytesOf(layout, paper), dotsOn(paper.roll));
}

// A line for each of the paper: "=" for a rule, "*" before what is bold. Of the pictures, the headings that
// are expected in "<>" are known again.
static QStringList transcript(const ReadReceipt &read, const QStringList &expected, Roll roll)
{
    QList<QImage> headings;
    const QStringList texts = expected.filter(QRegularExpression("^<"));
    for (const QString &text : texts) {
        EscPos printer(roll);
        printer.heading(text.mid(1).chopped(1));
        headings += readReceipt(printer.bytes(), dotsOn(roll)).pictures();
    }
    QStringList lines;
    for (const ReadReceipt::Line &line : read.lines) {
        const QString text = texts.value(headings.indexOf(line.picture), line.text());
        if (!text.isEmpty())
            lines += text.startsWith("---") ? "=" : line.pieces.value(0).bold ? '*' + text : text;
    }
    return lines;
}

// The amounts that a row of this bill may end with, from the server's fields.
static QStringList amountsOf(const Bill &bill)
{
    QStringList amounts;
    for (const BillItem &item : bill.billItems)
        amounts << Money::text(item.qty * item.rate) << Money::text(item.totalAmount);
    for (const ExtraCharge &charge : bill.extraCharges)
        for (const char *sign : {"Rs.", ""})
            amounts << sign + Money::text(charge.amount + charge.gstAmount);
    return amounts;
}

// The lines of the paper. A drawn row reads "|" and the amount whose picture it ends with.
static QStringList withDrawnAmounts(ReadReceipt read, const BillOnPaper &paper)
{
    QList<std::pair<QString, QImage>> known;
    const int dots = dotsOn(paper.roll);
    for (const QString &amount : amountsOf(paper.bill)) {
        EscPos printer(paper.roll, paper.roll == Roll::Mm80 ? PrinterFont::A : PrinterFont::B);
        printer.row({{"₹", 1}, Cell::figure(amount, 11)});
        known.append({amount, readReceipt(printer.bytes(), dots).pictures().first()});
    }
    for (ReadReceipt::Line &line : read.lines) {
        for (const auto &[amount, picture] : known) {
            const int width = int(amount.size()) * (paper.roll == Roll::Mm80 ? 12 : 9) + 14;
            const QRect end(dots - width, 0, width, picture.height());
            if (line.picture.width() == dots && line.picture.copy(end) == picture.copy(end))
                line = {{{'|' + amount}}, {}};
        }
    }
    return read.texts();
}

// What a customer gets who adds up the rows.
struct Sums {
    double items = 0, subtotal = 0, tax = 0, charges = 0, discount = 0, roundOff = 0, net = 0;
    std::optional<double> gross;
    int rounded = 0;

    Sums(const QStringList &lines, bool taxRowsIncludeAmounts)
    {
        static const QRegularExpression money(R"((?:^|\||: )([-+]?)(?:Rs\.)?(-?\d+\.\d\d?)$)");
        double *section = nullptr;
        for (const QString &line : lines) {
            if (line.startsWith("Item|")) section = &items;
            if (line == "GST Breakup Details") section = &tax;
            if (line == "Extra Charges:") section = &charges;
            if (line == "Total" || line.startsWith("Total|")) section = nullptr;
            const QRegularExpressionMatch match = money.match(line);
            if (!match.hasMatch() || line.contains("GST: ") || line.startsWith("Taxable: ")) continue;

            const double amount = (match.captured(1) + match.captured(2)).toDouble();
            if (line.startsWith("Balance Due")) continue;
            if (line.startsWith("Subtotal"))
                subtotal = amount;
            else if (line.startsWith("Gross Total"))
                gross = amount;
            else if (line.startsWith("Discount"))
                discount = amount;
            else if (line.startsWith("Round Off"))
                roundOff = amount;
            else if (line.startsWith("NET TOTAL"))
                net = amount;
            else if (section)
                *section +=
                    amount -
                    (section == &tax && taxRowsIncludeAmounts ? line.section('|', 0, 0).toDouble() : 0);
            rounded += section != nullptr;
        }
    }

    bool agree(double one, double other) const { return std::abs(one - other) <= 0.01 * rounded + 1e-6; }
};

class ReceiptsTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void printsItsBlocksInOrder_data()
    {
        QTest::addColumn<QString>("layout");
        QTest::addColumn<QString>("bill");
        QTest::addColumn<bool>("showGst");
        QTest::addColumn<bool>("narrow");
        QTest::addColumn<QString>("lines");

        const QString shop = "<Sharma General Store>\n<MOBILE: 9000000001>\n",
                      gstin = "<GST: 27AAPFU0939F1ZV>\n", place = "<ADD: Pune>\n<FSSAI: 11522998000123>\n=\n",
                      terms = "Terms & Conditions\n1. No return without this bill\n2. Prices are final\n",
                      upi = "Scan & Pay (UPI)\n[picture]\n",
                      thanks = "*** Thank You For Visiting! ***\nPowered by Quorvan";

        QTest::newRow("bill") << "bill"
                              << "igst" << true << false
                              << "[picture]\n<SALE INVOICE>\n" + shop + gstin + place + R"(Invoice ID:|#INV-57
Date:|05-Mar-2025 02:05 PM
Party Name:|Kaveri Traders
Party Phone:|9000000002
Party Address:|14 Market Road, Gandhi
Nagar, Bengaluru 560009
Party GST:|29ABCDE1234F1Z5
=
Item|Qty|Price|Amt
=
GST @ 12.0%
Paracetamol 500
 Batch: B-101  MFG:05 Jan 2025 EXP:04 Jan 2027
2 Strip|20.00|40.00
 Batch: B-102  MFG:- EXP:-
3 Strip|20.00|60.00
GST @ 18.0%
Phone X2|2 Pcs|4237.29|8474.58
HSN: 8517
 IMEI- 356938035643809
 IMEI- 356938035643817
=
Subtotal|7|Rs.8574.58
=
GST Breakup Details
=
GST 12.00%
Taxable: 100.00|IGST: 12.00
*Total: 12.00
GST 18.00%
Taxable: 8474.58|IGST: 1525.42
*Total: 1525.42
=
Extra Charges:
Packing and forwar (18.00%)|Rs.141.60
Tip|Rs.20.00
=
*Gross Total|Rs.10273.60
Discount|-Rs.99.50
Round Off|+Rs.0.90
=
*NET TOTAL|Rs.10175.00
=
*Balance Due|Rs.10075.00
=
)" + terms + upi + thanks;

        QTest::newRow("bluetooth, GST hidden")
            << "bluetooth"
            << "plain" << false << true
            << "[picture]\n<SALE INVOICE>\n" + shop + place + R"(<Invoice ID: INV-57>
<Date: 05-Mar-2025  02:05 PM>
<PARTY Name: Cash>
=
Item|Qty|Price|Amt
=
Notebook|2 Pcs|118.00|236.00
=
Subtotal|Rs.236.00
=
Extra Charges:
=
Charge|Amt|CGST|SGST|Tot
=
Delivery|59.00|-|-|59.00
=
Total|59.00|0.00|0.00|59.00
=
NET TOTAL|Rs.295.00
=
*Balance Due|Rs.195.00
=
)" + terms + upi + thanks;

        const QString meal = R"(=
Item|Qty|Price|Amt
=
Fresh Curd Plain|0.25 kg|80.00|20.00
HSN: 0403
GST @ 5.0%
Paneer Butter|1 Half|133.33|133.33
Masala
Paneer Butter|2 Full|238.10|476.20
Masala
GST @ 18.0%
Cold Coffee Large|3|76.27|228.81
=
)";
        QTest::newRow("bluetooth, a table")
            << "bluetooth"
            << "two rates" << true << false
            << "[picture]\n<SALE INVOICE>\n" + shop + gstin + place + R"(<Invoice ID: INV-57>
<Date: 05-Mar-2025  02:05 PM>
<PARTY Name: Cash>
<Dine In: T4>
)" + meal + R"(Subtotal|Rs.858.34
=
GST Breakup Details
=
Taxable|CGST|SGST|Total
=
GST 5.00%
609.53|15.24|15.24|30.48
GST 18.00%
228.81|20.60|20.59|41.19
=
*Total
838.34|35.84|35.83|71.67
=
=
*Gross Total|Rs.930.01
=
Discount|-Rs.85.83
Round Off|-Rs.0.18
=
NET TOTAL|Rs.844.00
=
*Balance Due|Rs.744.00
=
)" + terms + upi + thanks;

        QTest::newRow("counter, whatever is set")
            << "counter"
            << "two rates" << false << false
            << "[picture]\n<Memo>\n" + shop + gstin + place + R"(Invoice ID:|#INV-57
Date:|05-Mar-2025 02:05 PM
Party Name:|Cash
Dine In:|T4
)" + meal + R"(Subtotal|6.25|Rs.858.34
=
GST Breakup Details
=
Taxable|CGST|SGST|Total
GST 5.00%
609.53|15.24|15.24|640.01
GST 18.00%
228.81|20.60|20.59|270.00
=
*Total
838.34|910.01
=
*Gross Total|Rs.930.01
Discount|-Rs.85.83
=
Round Off|-Rs.0.18
=
*NET TOTAL|Rs.844.0
=
)" + terms + thanks;
    }

    void printsItsBlocksInOrder()
    {
        QFETCH(QString, layout);
        QFETCH(QString, bill);
        QFETCH(bool, showGst);
        QFETCH(bool, narrow);
        QFETCH(QString, lines);
        BillOnPaper paper = testPaper(bill, showGst);
        paper.roll = narrow ? Roll::Mm58 : Roll::Mm80;
        const QStringList expected = lines.split('\n');
        QCOMPARE(transcript(printed(layout, paper), expected, paper.roll), expected);
    }

    void addsUpToTheServersTotal_data()
    {
        QTest::addColumn<QString>("layout");
        QTest::addColumn<QString>("bill");
        QTest::addColumn<bool>("showGst");
        QTest::addColumn<Roll>("roll");
        for (const QString &bill : allBillNames()) {
            for (const Roll roll : allRolls) {
                const auto row = [&](const char *layout, bool showGst) {
                    QTest::addRow("%s %s %d%s", layout, qPrintable(bill), dotsOn(roll), showGst ? " gst" : "")
                        << layout << bill << showGst << roll;
                };
                if (bill != "large" || roll == Roll::Mm80)
                    row("counter", false); // no restaurant bills millions
                for (const char *layout : {"bill", "bluetooth"})
                    for (const bool showGst : {true, false})
                        row(layout, showGst);
            }
        }
    }

    void addsUpToTheServersTotal()
    {
        QFETCH(QString, layout);
        QFETCH(QString, bill);
        QFETCH(bool, showGst);
        QFETCH(Roll, roll);
        BillOnPaper paper = paperOf(bill, showGst);
        paper.roll = roll;
        const ReadReceipt read =
            readReceipt(QtConcurrent::run(bytesOf, layout, paper).result(), dotsOn(roll));
        keepPicture(read.paper);
        QCOMPARE(read.fault, QString());
        QCOMPARE(read.cuts, 1);

        const QStringList lines = withDrawnAmounts(read, paper);
        const Sums sums(lines, layout == "counter");
        QCOMPARE(Money::text(sums.net), Money::text(*paper.bill.totalAmount));
        const double gross = sums.subtotal + sums.tax + sums.charges;
        const QByteArray shown = lines.join('\n').toUtf8();
        QVERIFY2(sums.agree(sums.items, sums.subtotal), shown.constData());
        QVERIFY2(sums.agree(sums.gross.value_or(gross), gross), shown.constData());
        QVERIFY2(sums.agree(gross + sums.discount + sums.roundOff, sums.net), shown.constData());
    }

    void keepsLargeFiguresWholeAndUnderEachOther()
    {
        const ReadReceipt read = printed("bluetooth", testPaper("large", true));
        QSet<int> ends;
        for (const ReadReceipt::Line &line : read.lines)
            if (QStringList{"Price", "98.50", "12345.00", "1234567.89"}.contains(line.pieces.value(2).text))
                ends += line.pieces[2].right;
        QCOMPARE(ends.size(), 1);
        QCOMPARE(read.texts().filter("|1000.00|90.00|90.00|1180.00").size(), 1);
        QCOMPARE(read.texts().filter("|12345.00|12345.00").size(), 1);
    }

    void keepsTheDatesOfABatchWhole()
    {
        BillOnPaper paper = testPaper("igst", true);
        paper.roll = Roll::Mm58;
        QCOMPARE(
            printed("bill", paper).texts().filter(QRegularExpression("Batch|MFG")),
            QStringList({" Batch: B-101", " MFG:05 Jan 2025 EXP:04 Jan 2027", " Batch: B-102  MFG:- EXP:-"}));
    }

    void asksForMoneyOnlyWhileItIsDue()
    {
        for (const Roll roll : allRolls) {
            BillOnPaper paper = testPaper("plain", true);
            paper.roll = roll;
            const ReadReceipt read = printed("bill", paper);
            QCOMPARE(codes::read(read.paper, codes::Kinds::All), paper.upiLink);
            QCOMPARE(read.pictures().last().width(), 33 * (roll == Roll::Mm80 ? 6 : 4)); // 33 squares
        }
        const auto asks = [](const QString &link, double due) {
            BillOnPaper paper = testPaper("plain", true);
            paper.upiLink = link;
            paper.bill.balanceDueAmount = due;
            return printed("bill", paper).texts().contains("Scan & Pay (UPI)");
        };
        QVERIFY(asks("upi://pay", 0.01));
        QVERIFY(!asks("upi://pay", 0) && !asks("", 5) && !asks(QString(5000, 'x'), 5));
    }

    void writesTheTimeOfDay()
    {
        const QMap<QString, QString> times{{"14:05", " 02:05 PM"},
                                           {"00:07:59", " 12:07 AM"},
                                           {"14", ""},
                                           {"25:61:00", " 02:01 AM"},
                                           {"x:30", " 12:30 AM"}};
        for (const QString &stored : times.keys()) {
            BillOnPaper paper = testPaper("empty", true);
            paper.bill.invoiceTime = stored;
            QCOMPARE(printed("bill", paper).texts().filter("Date:"), {"Date:|05-Mar-2025" + times[stored]});
        }
    }

    void printsABillOfWhichNothingIsKnown()
    {
        BillOnPaper paper;
        paper.logo = testPaper("empty", true).logo; // not asked for
        paper.settings.invoice.showMobileNumber = true;
        paper.bill.contactDetails = "[";
        const QStringList expected{"<SALE INVOICE>",
                                   "<Business>",
                                   "<MOBILE: >",
                                   "=",
                                   "Party Name:|CASH",
                                   "=",
                                   "Item|Qty|Price|Amt",
                                   "=",
                                   "=",
                                   "Subtotal|0|Rs.0.00",
                                   "=",
                                   "*NET TOTAL|Rs.0.00",
                                   "=",
                                   "*** Thank You For Visiting! ***",
                                   "Powered by Quorvan"};
        QCOMPARE(transcript(printed("bill", paper), expected, paper.roll), expected);
    }
};

QUORVAN_TEST(ReceiptsTest)
#include "tst_receipts.moc"
