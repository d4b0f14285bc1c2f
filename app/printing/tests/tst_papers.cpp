/*
 * Prints bills on fake WiFi, USB and Bluetooth printers at both roll widths, reads the printed
 * bytes back as pictures and text, and checks that the bill came out whole. A row names the kind
 * of printer, the width and the bill; the test saves such a printer, picks the width with a click,
 * prints, and takes the one job from whichever fake received it. Headings are compared as pictures
 * with ones made afresh by EscPos. Signing in and saving the till settings come first, as the rows
 * rely on both.
 */
#include "bills/get_bill.h"
#include "business/tests/till_settings.h"
#include "core/formats/money.h"
#include "paper/escpos/esc_pos.h"
#include "paper/tests/receipt_reader.h"
#include "paper/tests/test_bills.h"
#include "printing/bill/bill_print_action.h"
#include "printing/bill/invoice_print.h"
#include "printing/tests/print_shop.h"
#include "testing/kept_pictures.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"

// What comes out of each kind of printer, on either width, from the cashier's click to the paper.
class PapersTest : public QObject {
    Q_OBJECT

    static constexpr int shop = 1, restaurant = 2; // of the start data
    const QString m_order = u"ORD-000009"_s;
    StandInServer m_server;

    // Fills both fakes whatever the type is. A type that is neither USB nor Bluetooth, and so the
    // counter's role too, gets the network printer at the front.
    static SavedPrinter connected(const QString &type, const PrintShop &device)
    {
        fakeSpooler().printers = {u"POS"_s};
        fakeBluetoothLink().enabled = true;
        fakeBluetoothLink().paired = {{u"RPP02N"_s, pairedMac}};
        if (type == printerType::usb) return SavedPrinter::installed(u"POS"_s);
        if (type == printerType::bluetooth) return SavedPrinter::paired(u"RPP02N"_s, pairedMac);
        return SavedPrinter::onNetwork(u"Front"_s, device.front.address());
    }

    // Looks at all three kinds of connection, so a size of 1 also shows that the bill did not come
    // out by two ways at once.
    static QByteArrayList jobs(const PrintShop &device)
    {
        QByteArrayList all = device.front.jobs;
        for (const FakeJob &job : fakeSpooler().jobs + fakeBluetoothLink().jobs)
            all += job.bytes;
        return all;
    }

    static QImage heading(const QString &text, bool isNarrow)
    {
        EscPos printer(isNarrow ? Roll::Mm58 : Roll::Mm80);
        printer.heading(text);
        return readReceipt(printer.bytes(), isNarrow ? 384 : 576).pictures().value(0);
    }

    // Of a hundred dots.
    static int blackDots(const QImage &picture)
    {
        int black = 0;
        for (int y = 0; y < picture.height(); ++y)
            for (int x = 0; x < picture.width(); ++x)
                black += qGray(picture.pixel(x, y)) < 128;
        // Whole percent, rounded down: 399 black dots of 10000 give 3. The picture must not be
        // empty, as its size is the divisor.
        return 100 * black / (picture.width() * picture.height());
    }

private Q_SLOTS:
    void initTestCase()
    {
        QVERIFY(signIn());
        QVERIFY(await(business->MyBusineesList()));
        for (const int id : {restaurant, shop}) {
            business->setSelectedBusiness(id);
            QVERIFY(saveTillSettings({{PosSettings::ShowGst, true}, {PosSettings::ShowTerms, true}}));
        }
    }

    void aBillIsWholeOnEveryPaper_data()
    {
        QTest::addColumn<QString>("type"); // of the printer; or it is the counter's
        QTest::addColumn<bool>("isNarrow");
        QTest::addColumn<QString>("name"); // of the bill;
        for (const bool isNarrow : {false, true}) {
            const auto row = [&](const QString &type, const QString &bill) {
                QTest::addRow("%d mm %s, %s", isNarrow ? 58 : 80, qPrintable(type), qPrintable(bill))
                    << type << isNarrow << bill;
            };
            for (const char *bill : {"igst", "hindi", "long names", "five rates", "return"})
                row(printerType::wifi, bill);
            row(printerType::usb, u"long names"_s);
            row(printerType::bluetooth, u"five rates"_s);
            // The role stands in the type's column here, and the bill's name only labels the row:
            // the test fetches m_order instead.
            row(printerRole::counter, u"meal"_s);
        }
    }

    void aBillIsWholeOnEveryPaper()
    {
        QFETCH(QString, type);
        QFETCH(bool, isNarrow);
        QFETCH(QString, name);
        const bool isCounter = type == printerRole::counter;
        business->setSelectedBusiness(isCounter ? restaurant : shop);
        PrintShop device;
        const QString id = savedPrintersStore->upsert(connected(type, device)).id;
        rootNavigator->push(u"PrinterSettingsScreen"_s);
        QVERIFY(device.click(isNarrow ? u"58 mm"_s : u"80 mm"_s));
        rootNavigator->reset();

        Bill bill;
        if (isCounter) {
            savedPrintersStore->setRolePrinterId(printerRole::counter, id);
            bill = await(getgetbill(m_order)).value();
            QVERIFY(await(InvoicePrint::printRequestedBill(restaurant, m_order)));
        } else {
            bill = testBill(name);
            // The ink check below takes the first picture for the logo, so the bill needs one.
            bill.bussinessLogo = u"uploads/business/kirana.png"_s;
            BillPrintAction action;
            action.setBill(bill);
            QVERIFY(await(action.handlePrint()));
        }
        QTRY_COMPARE(jobs(device).size(), 1);
        const ReadReceipt read = readReceipt(jobs(device).first(), isNarrow ? 384 : 576);
        // Kept before the checks, so that the picture is there to look at when one of them fails.
        keepPicture(read.paper);
        QCOMPARE(read.fault, QString());

        const QList<QImage> pictures = read.pictures();
        const int ink = blackDots(pictures.first());
        QVERIFY2(ink > 3 && ink < 60, qPrintable(u"the logo has %1 %"_s.arg(ink)));
        QVERIFY(pictures.contains(heading(u"GST: "_s + bill.bussinessGstNumber, isNarrow)));
        QCOMPARE(pictures.contains(heading(u"SALE RETURN"_s, isNarrow)),
                 bill.billType == BillType::SaleReturn);

        // A long name may wrap over several lines. Joining only the first pieces puts it together
        // again without the amounts that stand beside it: "Basmati" and "Rice" become "Basmati
        // Rice".
        QStringList firstColumn;
        for (const ReadReceipt::Line &line : read.lines)
            firstColumn += line.pieces.value(0).text;
        const QString names = firstColumn.join(u' ').simplified();
        for (const BillItem &item : std::as_const(bill.billItems)) {
            const QString name = (item.productName + u' ' + item.variantName).trimmed();
            // Letters beyond ASCII, such as Hindi ones, are taken to be printed as a picture, so
            // the name is not looked for in the text.
            const bool isDrawn = std::ranges::any_of(name, [](QChar letter) { return letter > u'~'; });
            QVERIFY2(isDrawn || names.contains(name), qPrintable(name + u" in "_s + names));
            QVERIFY(item.gstPct == 0 || names.contains(u"GST @ %1%"_s.arg(item.gstPct, 0, 'f', 1)));
        }
        // For 250 the counter's bill must say 250.0, with one decimal; the others must match
        // Money::text.
        const QString total =
            isCounter ? QString::number(bill.totalAmount, 'f', 1) : Money::text(bill.totalAmount);
        QVERIFY(read.texts().contains(u"NET TOTAL|Rs."_s + total));
    }
};

QUORVAN_TEST(PapersTest)
#include "tst_papers.moc"
