#include "paper/pages/pages.h"
#include "paper/receipts/receipts.h"
#include "paper/tests/receipt_reader.h"
#include "paper/tests/test_bills.h"
#include "receipt/slip/slip_rows.h"
#include "testing/screen.h"
#include "testing/testing.h"
#include <QBuffer>
#include <QPdfWriter>
#include <QProcess>

using namespace Qt::StringLiterals;

class SlipTest : public QObject {
    Q_OBJECT

    static SlipRows rowsOf(const BillOnPaper &paper)
    {
        return slipRows(paper.bill, paper.settings, paper.upiLink);
    }
    static QStringList textsOf(const BillOnPaper &paper)
    {
        QStringList texts;
        for (const SlipRow &row : rowsOf(paper))
            texts +=
                (QStringList{row.text, row.detail} + row.cells).filter(QRegularExpression(".")).join('|');
        return texts;
    }
    static QString textOf(const QByteArray &pdf)
    {
        QProcess reader;
        reader.start("pdftotext", {"-layout", "-", "-"});
        reader.write(pdf);
        reader.closeWriteChannel();
        reader.waitForFinished();
        return QString::fromUtf8(reader.readAllStandardOutput());
    }
    static QByteArray onA4(const BillOnPaper &paper)
    {
        QBuffer file;
        file.open(QIODevice::WriteOnly);
        QPdfWriter writer(&file);
        return pages::print(paper, writer) ? file.data() : QByteArray();
    }
    static QList<QQuickItem *> allIn(QQuickItem *item)
    {
        QList<QQuickItem *> all{item};
        for (QQuickItem *child : item->childItems())
            all += allIn(child);
        return all;
    }
    static void show(Screen &screen, const BillOnPaper &paper, QSize size)
    {
        QVariantList rows;
        for (const SlipRow &row : rowsOf(paper))
            rows += QVariant::fromValue(row);
        screen.rootObject()->setSize(size);
        screen.rootObject()->setProperty("rows", rows);
        screen.grabWindow();
    }

private Q_SLOTS:
    void init() { QTest::failOnWarning(QRegularExpression(u"\\.qml"_s)); }

    void screenAndPapersAgree_data()
    {
        QTest::addColumn<bool>("showGst");
        QTest::newRow("GST on papers") << true;
        QTest::newRow("no GST on papers") << false;
    }
    void screenAndPapersAgree()
    {
        QFETCH(bool, showGst);
        BillOnPaper paper = testPaper("igst", showGst);
        paper.bill.discountType = "percentage";
        paper.bill.discountValue = 10; // of 8574.58 without tax
        paper.bill.roundoffAmount = 0.86;
        paper.bill.totalAmount = 9417;
        const QStringList shown{textsOf(paper).join('\n'),
                                readReceipt(receipts::bill(paper)).texts().join('\n'), textOf(onA4(paper)),
                                textOf(pages::pdf(paper, "https://example.org/"))};
        for (const QString &text : shown) {
            QVERIFY2(text.contains(QRegularExpression("Discount.*-.*857\\.46")), qPrintable(text));
            QVERIFY2(text.contains(QRegularExpression("NET.TOTAL\\D*9417\\.00")), qPrintable(text));
        }
    }

    void rows_data()
    {
        QTest::addColumn<QString>("name");
        QTest::addColumn<QStringList>("wanted"); // in this order
        QTest::newRow("within the state") << "plain"
                                          << QStringList{"SALE INVOICE",
                                                         "GST: 27AAPFU0939F1ZV",
                                                         "Invoice ID:|#INV-57",
                                                         "Date:|05-Mar-2025, 2:05 pm",
                                                         "GST @ 18.0%",
                                                         "Notebook|2 Pcs|100.00|200.00",
                                                         "Subtotal|2|₹200.00",
                                                         "GST Breakdown|CGST|SGST|Total",
                                                         "GST 18.00%|₹200.00|₹18.00|₹18.00|₹36.00",
                                                         "Delivery|(GST 18.00%)|₹50.00|₹4.50|₹4.50|₹59.00",
                                                         "NET TOTAL|₹295.00",
                                                         "Balance Due|₹195.00",
                                                         "Prices are final"};
        QTest::newRow("another state")
            << "igst"
            << QStringList{"Party GST:|29ABCDE1234F1Z5",
                           "Paracetamol 500",
                           "Batch No. : B-101|MFG : 05 Jan 2025\nEXP : 04 Jan 2027|2 Strip|20.00|40.00",
                           "Batch No. : B-102|3 Strip|20.00|60.00",
                           "HSN :8517",
                           " IMEI- 356938035643817",
                           "Taxable|IGST|Total",
                           "Tip|₹20.00|-|₹20.00",
                           "Total|₹140.00|₹21.60|₹161.60",
                           "Gross Total|₹10273.60",
                           "Discount (Flat)|-₹99.50",
                           "Round Off|+₹0.90",
                           "Note:- Deliver before noon"};
        QTest::newRow("a table") << "two rates"
                                 << QStringList{"Memo", "Dine In:|T4", "GST @ 5.0%", "GST @ 18.0%"};
    }
    void rows()
    {
        QFETCH(QString, name);
        QFETCH(QStringList, wanted);
        const QStringList texts = textsOf(testPaper(name, false));
        for (qsizetype from = 0; const QString &row : wanted)
            QVERIFY2((from = texts.indexOf(row, from)) >= 0,
                     qPrintable(row + " not in\n" + texts.join('\n')));
    }

    void theCodeStandsOnlyWhileMoneyIsDue()
    {
        BillOnPaper paper = testPaper("plain", true);
        QVERIFY(textsOf(paper).contains(paper.upiLink));
        paper.bill.balanceDueAmount = 0;
        QVERIFY(!textsOf(paper).contains(paper.upiLink));
    }

    void noTextLiesOverAnotherOrOutside_data()
    {
        QTest::addColumn<QString>("name");
        for (const char *name : {"igst", "large", "hindi"})
            QTest::newRow(name) << name;
    }
    void noTextLiesOverAnotherOrOutside()
    {
        QFETCH(QString, name);
        Screen screen("import Quorvan.Receipt\nSlip {}");
        BillOnPaper paper = testPaper(name, true);
        paper.settings.invoice.showShopLogo = false;
        show(screen, paper, {380, 3000});

        QList<QRectF> taken;
        for (const QQuickItem *item : allIn(screen.rootObject())) {
            if (!item->inherits("QQuickText") || !item->isVisible() || item->property("text") == "") continue;
            const QString text = item->property("text").toString();
            QVERIFY2(item->property("contentWidth").toDouble() <= item->width() + 1, qPrintable(text));
            const QRectF place = item->mapRectToScene(item->boundingRect()).adjusted(1, 3, -1, -3);
            QVERIFY2(place.left() >= 0 && place.right() <= 380, qPrintable(text));
            QVERIFY2(std::ranges::none_of(taken, [&](QRectF other) { return other.intersects(place); }),
                     qPrintable(text));
            taken += place;
        }
        QVERIFY(taken.size() > 60);
    }

    void aLongBillCostsWhatAShortOneDoes()
    {
        Screen screen("import Quorvan.Receipt\nSlip {}");
        BillOnPaper paper = testPaper("60 lines", true);
        paper.settings.invoice.showShopLogo = false;
        show(screen, paper, {380, 600});
        const qsizetype items = allIn(screen.rootObject()).size();
        while (paper.bill.billItems.size() < 200)
            paper.bill.billItems += paper.bill.billItems.last();
        Screen other("import Quorvan.Receipt\nSlip {}");
        show(other, paper, {380, 600});
        QVERIFY(allIn(other.rootObject()).size() < 2 * items);
    }
};

QUORVAN_TEST(SlipTest)
#include "tst_slip.moc"
