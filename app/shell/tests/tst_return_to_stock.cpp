/*
 * Sells goods straight through the server, takes them back on the credit note screen and follows
 * the result to the paper, the server, the stock list, the ledger and the report. A test makes its
 * own sale with sell() or a helper built on it, or takes a bill the server already has. A sale
 * made here becomes bill 10 and the note after it 11, which holds only because init() resets the
 * server. The first print job is the sign that the note is saved; only then do the tests read what
 * was sent.
 */
#include "business/common_provider.h"
#include "business/tests/save_bill.h"
#include "business/tests/till_settings.h"
#include "core/clock.h"
#include "core/pages/page_kinds.h"
#include "paper/tests/receipt_reader.h"
#include "parties/due_party_list.h"
#include "parties/party_pages.h"
#include "printing/printers/saved_printers_store.h"
#include "scanner/codes.h"
#include "server/api.h"
#include "shell/tests/walk.h"
#include "stock/stock_list.h"
#include "testing/fake_network_printer.h"
#include <QJsonDocument>
#include <QQuickItem>

using namespace Qt::StringLiterals;

// From the customer who brings goods back to the stock, the paper, the report and his ledger.
class ReturnToStockTest : public Walk {
    Q_OBJECT

    TestNetwork m_network;
    // init() makes a new one, so jobs starts empty. printed() reads the first job only, so nothing
    // may be printed before the credit note.
    std::optional<FakeNetworkPrinter> m_printer;

    static constexpr int Ramesh = 1, Box = 6;
    static StockListDatum product(const char *sku)
    {
        return *std::ranges::find(stock->rows(), QLatin1StringView(sku), &StockListDatum::sku);
    }
    QString printed() { return readReceipt(m_printer->jobs.value(0)).texts().join('\n'); }
    void click(QString text) // a copy: its row may be read anew meanwhile
    {
        QTRY_VERIFY2(shows(text), qPrintable(text));
        Clock::stopAt(Clock::now() + 1000); // no double click
        m_window->grabWindow();             // lays out what has changed
        QVERIFY2(m_window->click(text), qPrintable(text));
    }
    // The click selects the whole text of the field, and typing replaces it. Without the wait for
    // the selection, a 1 meant to replace a 6 could end up beside it.
    void overtype(const QString &shown, const QString &typed)
    {
        click(shown);
        QTRY_COMPARE(m_window->activeFocusItem()->property("selectedText"), shown);
        m_window->type(typed);
    }

    // row brings what only some goods have, such as batches, serial numbers or another unit; the
    // common fields are set on top. price includes GST and rate is the part without it: 105 at 5 %
    // gives 105 / 1.05 = 100.
    static QJsonObject line(const char *sku, int quantity, double price, QJsonObject row = {})
    {
        row["stock_id"] = product(sku).stockId;
        row["quantity"] = QString::number(quantity);
        row["gst_pct"] = product(sku).gstPercent;
        row["rate"] = price / (1 + product(sku).gstPercent / 100);
        return row;
    }
    static QJsonObject paneer()
    {
        const auto batch = [](const char *number, int qty) {
            return QJsonObject{{"batch_number", number}, {"qty", qty}, {"price", 95}};
        };
        return line("KIR-040", 9, 95, {{"batch", QJsonArray{batch("PN-02", 4), batch("PN-03", 5)}}});
    }
    // Serial numbers count up from 1: cookers(2) sells PC3L26001 and PC3L26002.
    static QJsonObject cookers(int quantity)
    {
        QJsonArray numbers;
        for (int number = 1; number <= quantity; ++number)
            numbers.append(QJsonObject{{"imei_number", u"PC3L2600%1"_s.arg(number)}});
        return line("KIR-050", quantity, 1450, {{"imei_items", numbers}});
    }
    // terms may already carry a discount, charges or a payment. The stock is loaded again at the
    // end, so that later reads start from the quantities after the sale.
    static void sell(int party, const QJsonArray &rows, FormData terms = {})
    {
        terms.add("party_id", party);
        terms.add("bill_type", 1);
        terms.add("products", QString::fromUtf8(QJsonDocument(rows).toJson()));
        QVERIFY(saveBill(terms));
        QVERIFY(await(stock->load()));
    }

    // Six eggs, a box of oil, paneer of two batches and three cookers.
    static void sellToRamesh()
    {
        sell(Ramesh,
             {line("KIR-006", 6, 7), line("KIR-004", 1, 1680, {{"unit_id", Box}}), paneer(), cookers(3)});
    }

    // Two at 30 and two at 32, packing 20 with 18 %, less 5 %, less 0.22.
    static void sellFor140(int party, double received)
    {
        // Goods of 60 + 64 = 124 and packing of 20 + 3.60 make 147.60. Five percent of that is
        // 7.38, which leaves 140.22, and the round-off brings it to 140.
        sell(party, {line("KIR-006", 2, 30), line("KIR-003", 2, 32)},
             {{"discount_value", 7.38},
              {"discount_type", "flat"},
              {"roundoff_type", "-"},
              {"roundoff_amount", 0.22},
              {"total_amount", 140},
              {"received_amount", received},
              {"extra_charges[0][charge_name]", "Packing"},
              {"extra_charges[0][amount]", 20},
              {"extra_charges[0][gst_pct]", 18}});
    }

    // Ends with the list of his bills open and none chosen. The focus starts on the bill number,
    // and two steps back from there lies the customer. His phone number shows that he has been
    // taken over before his bills are asked for, and bill 2, which he has from the start, that the
    // list has been read.
    void openPickerForRamesh()
    {
        Clock::stopAt(Clock::now() + 1000);
        panelNavProvider->push(u"SaleReturnCreateBill"_s);
        QTRY_VERIFY(m_window->activeFocusItem()->property("text") == u"Select Bill No."_s);
        m_window->press(Qt::Key_Backtab);
        m_window->press(Qt::Key_Backtab);
        m_window->press(Qt::Key_Return);
        QTRY_VERIFY(shows("Gujarat Wholesale Traders") && shows("सुनीता देशमुख")); // only the picker has both
        const DuePartyListDatum ramesh = *duePartyList->find(Ramesh);
        click(ramesh.partyName);
        QTRY_VERIFY(shows(u"+91 "_s + ramesh.contactNumber));
        click("Select Bill No.");
        QTRY_VERIFY(shows("Bill #ORD-000002"));
    }

    void refundBy(const QString &mode)
    {
        QTRY_VERIFY(isAtRest());
        click("Change");
        click(mode);
        QTRY_VERIFY(isAtRest());
        click("Save Credit Note");
        QTRY_VERIFY_WITH_TIMEOUT(!m_printer->jobs.isEmpty(), 30'000);
        QVERIFY2(printed().contains("Invoice ID:|#SR-2"), qPrintable(printed()));
        QCOMPARE(panelNavProvider->current()->name(), u"BillInvoiceScreen"_s);
        QVERIFY(!panelNavProvider->holds(u"SaleReturnCreateBill"_s));

        // It asks for no money, although the shop has a UPI id.
        QTRY_VERIFY(isAtRest());
        // There must be a UPI id to offer, or the checks below would pass for the wrong reason.
        QVERIFY(await(tillSettings->upiIds()->UPIList()) && !tillSettings->upiIds()->rows().isEmpty());
        QVERIFY(!printed().contains("Scan & Pay") && !shows("Scan & Pay (UPI)"));
        QVERIFY(!codes::read(m_window->grabWindow(), codes::Kinds::All).startsWith("upi:"));
    }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        m_server.control("reset");
        openHome();
        QVERIFY(await(stock->load()) && await(duePartyList->load()));
        QVERIFY(saveTillSettings({{PosSettings::PrintBill, true}}));
        m_printer.emplace(m_network.address(50));
        savedPrintersStore->upsert(SavedPrinter::onNetwork("Counter", m_printer->address()));
    }

    void cleanup() { close(); }

    void aPartOfEachLineComesBackAndIsRefundedByUpi()
    {
        sellToRamesh();
        openPickerForRamesh();
        click("Bill #ORD-000010");
        click("Paneer 200 g");
        click("Pressure cooker 3 l");
        overtype("6", "1");
        click("Add Selected Items");
        QTRY_VERIFY(isAtRest());
        overtype("04", "3");
        overtype("05", "0");
        // All three numbers start out chosen, so these clicks take two away and PC3L26002 is the
        // one that comes back.
        click("PC3L26001");
        click("PC3L26003");

        click("+ Add Item");
        QTRY_COMPARE(m_window->activeFocusItem()->property("hint"), u"Search item"_s);
        m_window->type("oil");
        for (const Qt::Key key : {Qt::Key_Down, Qt::Key_Space, Qt::Key_Return})
            m_window->press(key);
        // One egg at 7, three paneer at 95 = 285, one cooker at 1450 and the box of oil at 1680
        // make 3422.
        QTRY_VERIFY(shows("Returned Items (4)") && shows("₹ 3422.00"));
        refundBy("Upi");
        QVERIFY2(printed().contains("NET TOTAL|Rs.3422"), qPrintable(printed()));

        const Reply reply = await(Api::request(u"Bill"_s, HttpMethod::get, u"bills/getbill/11"_s));
        const QJsonValue note = reply.content()[u"data"][u"bill"];
        const auto amount = [&](const char *key) { return note[key].toVariant().toDouble(); };
        QCOMPARE(amount("subtotal") + amount("gst_amount"), 3422); // the server adds up the rows
        QCOMPARE(amount("paid_amount"), 3422);
        QCOMPARE(note[u"payments"][0][u"payment_mode_id"], int(PaymentMethodResult::Upi));

        // 96 eggs, less 6 sold, plus 1 back, are 91. The box of oil came back whole, so its sale
        // and its return cancel out.
        QTRY_COMPARE(product("KIR-006").qtyOnHand, 96 - 6 + 1);
        QCOMPARE(product("KIR-004").qtyOnHand, 46);
        QList<int> left;
        for (const Batch &batch : product("KIR-040").batches)
            left += batch.qtyRemaining;
        // The first batch was not on the bill and keeps its 3. The other two end at 21 and 25:
        // each gets back only what was returned to it.
        QCOMPARE(left, QList({3, 22 - 4 + 3, 30 - 5}));
        QStringList unsold;
        for (const ImeiDatum &serial : product("KIR-050").imei)
            if (!serial.isSold()) unsold += serial.imeiNumber;
        QCOMPARE(unsold, QStringList({"PC3L26002", "PC3L26004"}));

        openPickerForRamesh();
        // A bill with a return is not offered again, though only a part came back. The picker has
        // already waited for bill 2, so the list is not merely empty.
        QVERIFY(!shows("Bill #ORD-000010"));
    }

    // The first step has to be a product name, because the test looks up the stock by it. A field
    // that is not sent leaves a blank in the sent column, as in "1.50 | |  | 28.50" for a note
    // without charge and round-off.
    void whatWasPaidIsRefunded_data()
    {
        QTest::addColumn<QString>("sold");
        QTest::addColumn<QStringList>("steps"); // "10>1" types over what is shown
        QTest::addColumn<QString>("sent");      // discount, charge with its GST, round-off and total
        QTest::addColumn<QString>("printed");
        QTest::addColumn<double>("restocked"); // how much is there more of what came back
        // One egg of two: 30 less 5 % is 28.50. The packing and the round-off stay with the sale;
        // they come back only in the next row, where all goods do.
        QTest::newRow("one of a bill with everything")
            << "for 140" << QStringList{"Eggs", "Add Selected Items", "One less"} << "1.50 | |  | 28.50"
            << "28.50" << 1.0;
        QTest::newRow("all of it") << "for 140" << QStringList{"Eggs", "Onions", "Add Selected Items"}
                                   << "7.38 |20.0 18.0| -0.22 | 140.00"
                                   << "140.00" << 2.0;
        QTest::newRow("1 kg of ten") << "rice" << QStringList{"Basmati rice", "Add Selected Items", "10>1"}
                                     << "12.00 | |  | 108.00"
                                     << "108.00" << 1.0;
        // 3 x 110 + 2 x 120 = 570, and the discount of 57 is a tenth of it. One pack comes back at
        // 110 - 11 = 99, with no share of the round-off of 0.40.
        QTest::newRow("one at 110") << "powder"
                                    << QStringList{"Washing powder 1 kg", "Add Selected Items", "3>1"}
                                    << "11.00 | |  | 99.00"
                                    << "99.00" << 1.0;
        // The discount of 40 is more than the 32 for the goods. The note carries only 32 of it, so
        // its total stops at zero instead of turning negative.
        QTest::newRow("a gift") << "gift" << QStringList{"Onions", "Add Selected Items"} << "32.00 | |  | "
                                << "0.00" << 1.0;
        // 9 x 95 = 855 with 85.50 off is ten percent, so three come back at 285 - 28.50 = 256.50.
        QTest::newRow("a part of a batch")
            << "paneer" << QStringList{"Paneer 200 g", "Add Selected Items", "04>3", "05>0"}
            << "28.50 | |  | 256.50"
            << "256.50" << 3.0;
        // 580 off 2900 is 20 %. The click takes PC3L26001 out, and the other cooker comes back at
        // 1450 - 290 = 1160.
        QTest::newRow("one of two serial numbers")
            << "cookers" << QStringList{"Pressure cooker 3 l", "Add Selected Items", "PC3L26001"}
            << "290.00 | |  | 1160.00"
            << "1160.00" << 1.0;
    }
    void whatWasPaidIsRefunded()
    {
        QFETCH(QString, sold);
        QFETCH(QStringList, steps);
        // These sales are paid in full: total is also what was received, so the caller must pass
        // the sum left after discount and round-off.
        const auto sellLess = [](const QJsonArray &rows, double discount, double total, double roundOff = 0) {
            sell(0, rows,
                 {{"discount_value", discount},
                  {"discount_type", "flat"},
                  {"roundoff_type", "-"},
                  {"roundoff_amount", roundOff},
                  {"total_amount", total},
                  {"received_amount", total}});
        };
        if (sold == "for 140") sellFor140(0, 140);
        if (sold == "rice") sellLess({line("KIR-001", 10, 120)}, 120, 1080);
        if (sold == "powder") sellLess({line("KIR-007", 3, 110), line("KIR-001", 2, 120)}, 57, 512.6, 0.4);
        if (sold == "gift") sellLess({line("KIR-003", 1, 32)}, 40, 0);
        if (sold == "paneer") sellLess({paneer()}, 85.5, 769.5);
        if (sold == "cookers") sellLess({cookers(2)}, 580, 2320);
        const QString name = steps.first();
        const auto onHand = [&name] {
            return std::ranges::find(stock->rows(), name, &StockListDatum::productName)->qtyOnHand;
        };
        // Read after the sale, so the difference at the end is the return alone.
        const double before = onHand();

        panelNavProvider->push(u"SaleReturnCreateBill"_s);
        click("Select Bill No.");
        click("Bill #ORD-000010");
        for (const QString &step : steps) {
            // "10>1" is split at the sign: 10 is the text to find and 1 the text to type, which
            // Return then confirms.
            if (step.contains('>')) {
                overtype(step.section('>', 0, 0), step.section('>', 1));
                m_window->press(Qt::Key_Return);
            } else {
                click(step);
            }
            // Only Add Selected Items has to be waited for; for the other steps the second part is
            // true at once.
            QTRY_VERIFY(isAtRest() || step != "Add Selected Items");
        }
        QFETCH(QString, printed);
        QTRY_VERIFY2(shows("₹ " + printed), qPrintable(printed));
        click("Save Credit Note");
        // A note of zero is asked about first. The one request so far is the sale, so nothing has
        // been sent before the second click.
        if (printed == "0.00") {
            QTRY_VERIFY(shows("Save a credit note of ₹0.00?"));
            QCOMPARE(m_server.requests("bills/save"), 1);
            click("Save Credit Note");
        }
        QTRY_VERIFY_WITH_TIMEOUT(!m_printer->jobs.isEmpty(), 30'000);
        QVERIFY2(this->printed().contains("NET TOTAL|Rs." + printed), qPrintable(this->printed()));

        // The note is on paper by now, so the last bills/save is the note and no longer the sale.
        const QJsonObject fields = m_server.lastReceived("bills/save")["fields"].toObject();
        const auto field = [&fields](const char *key) { return fields[QLatin1StringView(key)].toString(); };
        const QJsonValue charge = fields["extra_charges"][0];
        const QString sent = u"%1 |%2 %3| %4%5 | %6"_s.arg(
            field("discount_value"), charge["amount"].toString(), charge["gst_pct"].toString(),
            field("roundoff_type"), field("roundoff_amount"), field("total_amount"));
        QTEST(sent, "sent");
        QFETCH(double, restocked);
        QTRY_COMPARE(onHand(), before + restocked);
    }

    // Ramesh owes 2000 at the start. The unpaid sale adds 140 and the note over the same goods
    // takes 140 off again, so 2000 must remain and no money is handed back.
    void goodsThatWereNeverPaidLeaveTheDuesAsTheyWere()
    {
        const DuePartyListDatum ramesh = *duePartyList->find(Ramesh);
        PartyPages::openLedger(ramesh);
        QTRY_VERIFY(shows("₹2000.00 to get"));
        panelNavProvider->current()->close();

        sellFor140(Ramesh, 0);
        openPickerForRamesh();
        click("Bill #ORD-000010");
        click("Eggs");
        click("Onions");
        click("Add Selected Items");
        QTRY_VERIFY(isAtRest() && shows("Due") && shows("₹140.00 of this bill is not paid yet"));
        click("Save Credit Note");
        QTRY_VERIFY_WITH_TIMEOUT(!m_printer->jobs.isEmpty(), 30'000);
        QCOMPARE(m_server.lastReceived("bills/save")["fields"].toObject()["payment_status"], u"due"_s);

        panelNavProvider->current()->close();
        PartyPages::openLedger(ramesh);
        QTRY_VERIFY(shows("Total Sales Return (1 Bills)") && shows("₹2000.00 to get"));
    }

    // Settled as Due, the note lowers what he owes: 2000 - 334.83 = 1665.17. The report shows the
    // same amount in whole rupees, 335.
    void aCreditShowsInTheLedgerAndTheReport()
    {
        const DuePartyListDatum ramesh = *duePartyList->find(Ramesh);
        PartyPages::openLedger(ramesh); // what it has read now must not be what it shows afterwards
        QTRY_VERIFY(shows("Total Sales Return (0 Bills)") && shows("Total Sales (1 Bills)"));
        openPickerForRamesh();
        click("Bill #ORD-000002");
        click("तूर दाल");
        click("Add Selected Items");
        refundBy("Due");

        panelNavProvider->current()->close();
        PartyPages::openLedger(ramesh);
        QTRY_VERIFY(shows("Total Sales Return (1 Bills)") && shows("₹1665.17 to get"));
        click("Sale Return (1)");
        // A credit note is nothing for him to pay, so its row must not ask for the amount.
        QTRY_VERIFY(shows("#SR-2") && !shows("To pay: ₹334.83"));

        panelNavProvider->push(u"ReportPage"_s, {{"pageType", int(PageType::SaleReturnReport)}});
        QTRY_VERIFY(shows("Credit Notes Issued") && shows("₹335"));
    }
};

QUORVAN_TEST(ReturnToStockTest)
#include "tst_return_to_stock.moc"
