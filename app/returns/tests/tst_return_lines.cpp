/*
 * Checks how the rows of a bill become the lines of a return, and what refund and request data
 * come out of them. Helpers build a Bill, ReturnEditor::takeOver loads it, and an ItemSelection
 * ticks rows by their place in the bill; the tests then change quantities, discounts, charges or
 * round-off and compare the formatted totals. A few tests work on ReturnLineItem directly, without
 * an editor. Editors are local to a test, but the stock list is shared: it is filled once before
 * the tests, and the way a line is tracked depends on it.
 */
#include "core/formats/money.h"
#include "dialogs/messages.h"
#include "returns/lines/return_products.h"
#include "returns/sheets/item_selection.h"
#include "stock/stock_list.h"
#include "testing/testing.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;
using Tracking = ReturnLineItem::Tracking;

// Qt Test runs a slot whose name ends in _data first, then calls the slot of the same name without
// that ending once for each row. QFETCH and QTEST find the columns by name, so a renamed column
// must be renamed in both slots.
class ReturnLinesTest : public QObject {
    Q_OBJECT

    enum { Plain = 1, Batched, Numbered, Unknown };

    static BillItem plain(double qty, double rate = 100, int stockId = Plain)
    {
        return {
            .stockId = stockId, .productName = u"Rice"_s, .variantName = u"5 kg"_s, .qty = qty, .rate = rate};
    }
    // Builds a row whose quantity is the sum of its batches. Batch n has id n, number Bn and price
    // 10 * n, so {2, 3} gives quantity 5 worth 2 * 10 + 3 * 20 = 80. The row's own rate stays 100,
    // which shows up if a total ignores the batch prices.
    static BillItem batches(const QList<double> &quantities, int stockId = Batched)
    {
        BillItem item = plain(0, 100, stockId);
        for (const double qty : quantities) {
            // Taken before the append, so ids run from 1 and differ from the batch index, which
            // runs from 0.
            const int id = int(item.inovicebatch.size()) + 1;
            item.inovicebatch.append({.batchId = id,
                                      .batchNumber = u"B%1"_s.arg(id),
                                      .batchQty = qty,
                                      .batchRate = 10.0 * id,
                                      .unitName = u"Box"_s});
            item.qty += qty;
        }
        return item;
    }
    // The quantity counts the numbers passed in, blank ones included, so {"A", "", "C"} is billed
    // as 3 with ids 1 to 3.
    static BillItem serials(const QStringList &numbers, int stockId = Numbered)
    {
        BillItem item = plain(double(numbers.size()), 100, stockId);
        for (const QString &number : numbers)
            item.item.append({.imeiId = int(item.item.size()) + 1, .imeiNumber = number});
        return item;
    }
    // The id matters when one editor takes over several bills, since it tells them apart. The
    // bill's own totalAmount is not filled in here; tests that depend on it set it afterwards.
    static Bill billOf(const QList<BillItem> &items, int id = 1)
    {
        Bill bill;
        bill.id = id;
        bill.billItems = items;
        // The amount comes from the same lineTotal that the editor's lines use, so the rows agree
        // with them. The expected values in the tests are written out as literals.
        for (BillItem &item : bill.billItems)
            item.totalAmount = ReturnLineItem::fromBillItem(item).lineTotal();
        return bill;
    }
    // Goes through the selection sheet. Toggling flips a tick, so a place that is already in the
    // return loses its tick here; confirm then hands the result to the editor. The editor must
    // have taken over a bill first.
    static void add(ReturnEditor &editor, const QList<int> &places)
    {
        ItemSelection selection;
        selection.setEditor(&editor);
        for (const int place : places)
            selection.toggle(place);
        selection.confirm();
    }
    // Puts the lines into one string such as "batches 5 80.00; plain 2 200.00": kind, returned
    // quantity and amount, in the order the editor holds them. An editor without lines gives an
    // empty string.
    static QString sketch(ReturnEditor &editor)
    {
        QStringList lines;
        for (const ReturnLineItem &line : editor.items()->rows()) {
            const QString kind = line.isBatchTracked()  ? u"batches"_s
                                 : line.isImeiTracked() ? u"numbers"_s
                                                        : u"plain"_s;
            lines += u"%1 %2 %3"_s.arg(kind, line.returnedText(), line.amountText());
        }
        return lines.join(u"; "_s);
    }

private Q_SLOTS:
    void initTestCase()
    {
        // Unknown gets no row here, so its tracking has to be worked out from the bill alone.
        // Plain and Batched share category 7 and Numbered has 8, which the test of the sheet's
        // filters relies on.
        stock->model()->replaceRows(
            {{.stockId = Plain, .subCategoryId = 7},
             {.stockId = Batched, .subCategoryId = 7, .trackingType = Tracking::Batch},
             {.stockId = Numbered, .subCategoryId = 8, .trackingType = Tracking::ImeiSerial}});
    }

    void aLineStartsWithAllThatWasBilled_data()
    {
        QTest::addColumn<BillItem>("item");
        QTest::addColumn<QString>("line");
        // 3 * 100 plus 18 % is 354.00, so the amount of a line includes its tax.
        BillItem taxed = plain(3);
        taxed.gstPct = 18;
        QTest::newRow("plain, with tax") << taxed << "plain 3 354.00";
        QTest::newRow("2.5 kg") << plain(2.5) << "plain 2.5 250.00";
        QTest::newRow("0.4 kg") << plain(0.4) << "plain 0.4 40.00";
        QTest::newRow("125 g") << plain(0.125) << "plain 0.125 12.50";
        // 0.1 + 0.2 is slightly more than 0.3 as a double; the text must still read 0.3.
        QTest::newRow("two rows joined") << plain(0.1 + 0.2) << "plain 0.3 30.00";
        QTest::newRow("batches at their own prices") << batches({2, 3}) << "batches 5 80.00";
        // Batches are cut to whole units one by one: 2.5 becomes 2 and 0.6 becomes 0, leaving 2 *
        // 10 = 20.00. Cutting the sum 3.1 instead would give 3.
        QTest::newRow("batches round down") << batches({2.5, 0.6}) << "batches 2 20.00";
        // The stock tracks this product by batch, but the row carries no batches to choose from,
        // so the line falls back to a plain quantity at the row's rate.
        QTest::newRow("billed without its batches") << plain(2, 100, Batched) << "plain 2 200.00";
        // The blank number cannot be picked, so two of the three billed units start in the return.
        QTest::newRow("serial numbers") << serials({"A", "", "C"}) << "numbers 2 200.00";
        // Here the stock list wins over the bill: the product is plain in stock, so the serial
        // numbers on the row are ignored.
        QTest::newRow("no longer tracked") << serials({"A", "B"}, Plain) << "plain 2 200.00";
        QTest::newRow("unknown, plain") << plain(2, 100, Unknown) << "plain 2 200.00";
        // With no stock entry to ask, the batches or serial numbers on the row itself decide the
        // kind of line.
        QTest::newRow("unknown, batches") << batches({4}, Unknown) << "batches 4 40.00";
        QTest::newRow("unknown, numbers") << serials({"A"}, Unknown) << "numbers 1 100.00";
    }
    void aLineStartsWithAllThatWasBilled()
    {
        QFETCH(BillItem, item);
        ReturnEditor editor;
        editor.takeOver(billOf({item}));
        add(editor, {0});
        QTEST(sketch(editor), "line");
    }

    void theStepperEndsAtWhatWasBilled_data()
    {
        QTest::addColumn<double>("billed");
        QTest::addColumn<QString>("way"); // three steps down and three up; "!": refused
        QTest::newRow("3") << 3.0 << "2 1 1 2 3 3!";
        // Going down, 2.5 first drops to the whole number 2 and then stops at 1. Going up, the
        // last step is cut short at the billed 2.5, and one more is refused.
        QTest::newRow("2.5") << 2.5 << "2 1 1 2 2.5 2.5!";
        // Less than one unit was billed, so the lower end is 0.4 instead of 1. Steps down count as
        // taken although nothing changes; steps up are refused.
        QTest::newRow("0.4") << 0.4 << "0.4 0.4 0.4 0.4! 0.4! 0.4!";
    }
    void theStepperEndsAtWhatWasBilled()
    {
        QFETCH(double, billed);
        ReturnLineItem line = ReturnLineItem::fromBillItem(plain(billed));
        QStringList way;
        for (const int step : {-1, -1, -1, 1, 1, 1}) {
            // stepQty changes the line and returns whether the step was taken, so it has to run
            // before returnedText is read.
            const bool isTaken = line.stepQty(step);
            way += line.returnedText() + (isTaken ? "" : "!");
        }
        QTEST(way.join(u' '), "way");
    }

    void addingALineKeepsWhatWasSet()
    {
        ReturnEditor editor;
        editor.takeOver(billOf({batches({2, 3}), serials({"A", "B"}), plain(5, 70), plain(1, 120)}));
        add(editor, {0, 1, 2});
        ReturnedLines &items = *editor.items();
        // A quantity below zero ends as 0 and the 4 on the next line ends no higher than the
        // billed 3, which leaves 3 * 20 = 60.00 for this line.
        items.setBatchQty(0, 0, -1);
        items.setBatchQty(0, 1, 4);
        // Flags the second batch of the first line as holding an entry that was turned down. Its
        // quantity stays 3, but requireQuantities fails until a valid quantity is set for that
        // batch.
        items.refuseQty(0, 1);
        items.setSelected(1, 0, false);
        items.setQty(2, 2);

        add(editor, {3, 2}); // another unit of the same product; taking a tick away removes nothing
        QCOMPARE(sketch(editor), u"batches 3 60.00; numbers 1 100.00; plain 2 140.00; plain 1 120.00"_s);
        // 60 + 100 + 140 + 120. Setting the plain line to 0 further down takes its 140 away and
        // leaves 280.00.
        QCOMPARE(editor.totals()->itemSubtotal(), u"420.00"_s);
        QVERIFY(!items.requireQuantities());
        items.setBatchQty(0, 1, 3);
        QVERIFY(items.requireQuantities());
        items.setQty(2, 0); // not 1, which nobody has brought
        QCOMPARE(editor.totals()->itemSubtotal(), u"280.00"_s);
    }

    void theRowsOfTheRequest()
    {
        QList lines{ReturnLineItem::fromBillItem(batches({2, 3})),
                    ReturnLineItem::fromBillItem(serials({"A", "B"})),
                    ReturnLineItem::fromBillItem(serials({"C"})), ReturnLineItem::fromBillItem(plain(2.5)),
                    ReturnLineItem::fromBillItem(plain(1, 100, 0))};
        // Empties the first batch, so the request lists just B2 and the quantity falls from 5 to
        // 3.
        lines[0].setBatchQty(0, 0);
        // The second line keeps serial number B, while the third is left with none. Such a line
        // still gets a row, with quantity "0" and an empty imei_items.
        lines[1].imeis[0].selected = lines[2].imeis[0].selected = false;
        // Quantities of a row are sent as strings, those of a batch as numbers. A stock id of 0
        // becomes null, and the batch or imei_items key is there just for lines tracked that way.
        // ALL stands for the fields that are equal in these rows.
        const QByteArray expected =
            QByteArray(R"([
            {"stock_id": 2, "quantity": "3", ALL,
             "batch": [{"batch_id": 2, "batch_number": "B2", "qty": 3, "unit": "Box", "price": 20}]},
            {"stock_id": 3, "quantity": "1", ALL, "imei_items": [{"imei_id": 2, "imei_number": "B"}]},
            {"stock_id": 3, "quantity": "0", ALL, "imei_items": []},
            {"stock_id": 1, "quantity": "2.5", ALL},
            {"stock_id": null, "quantity": "1", ALL}])")
                .replace("ALL", R"("product_name": "Rice", "rate": 100, "gst_pct": 0, "hsn": "")");
        // Comparing parsed JSON makes the order of keys and the spacing irrelevant, but the order
        // of the rows still counts.
        QCOMPARE(returnProductsForApi(lines), QJsonDocument::fromJson(expected).array());
    }

    void goodsOfUnknownPriceAreNotReturned()
    {
        ReturnEditor editor;
        editor.takeOver(billOf({plain(1, Money::unknown), plain(1)}));
        add(editor, {0, 1});
        // One line without a known price makes the whole total unknown, although the other line is
        // worth 100.00.
        QCOMPARE(editor.totals()->finalTotal(), u"—"_s);
        await(editor.saveCreditNote());
        // Saving ends in a message instead of a credit note. The message is then dismissed,
        // because messages is shared with the other tests.
        QVERIFY(messages->snackBar().text.contains(u"does not say what"_s));
        messages->nextSnackBar();
        editor.items()->remove(0);
        QCOMPARE(editor.totals()->finalTotal(), u"100.00"_s);
    }

    void theSheetFiltersByCategoryAndName()
    {
        ReturnEditor editor;
        Bill bill = billOf({plain(1), batches({1}), serials({"A"}), plain(1, 5, Unknown)});
        bill.billItems[1].productName = u"Paneer"_s;
        editor.takeOver(bill);
        ItemSelection selection;
        selection.setEditor(&editor);
        // Categories come in the order of the bill's rows. The product that is missing from the
        // stock list is put under category 0.
        QCOMPARE(selection.categories(), QList({7, 8, 0}));
        selection.setSelectedCategoryId(0);
        QVERIFY(selection.found()->count() == 1 && selection.found()->sourceRow(0) == 3);
        selection.setSelectedCategoryId(7);
        // Case and the leading blank do not matter, and the words may match different fields:
        // "paneer" is in the product name, "5" in the variant "5 kg". The plain row of category 7
        // has the same variant but another name.
        selection.found()->setQuery(u" PANEER 5"_s);
        QVERIFY(selection.found()->count() == 1 && selection.found()->sourceRow(0) == 1);
    }

    void theIdTellsWhetherAnotherBillWasPicked()
    {
        ReturnEditor editor;
        Bill first = billOf({plain(10)}, 1);
        first.partyId = 4;
        first.discountValue = 10;
        first.discountType = u"percentage"_s;
        first.roundoffAmount = 0.5;
        first.roundoffType = u"+"_s;
        first.extraCharges = {{.chargeName = u"Freight"_s, .amount = 50, .gstPct = 18, .gstAmount = 9},
                              {.amount = 5}};
        editor.takeOver(first);
        add(editor, {0});
        // Taking over the same bill again drops this typed discount and brings back the bill's 10
        // %, while the chosen line stays.
        editor.totals()->setDiscountAmount(u"1"_s);
        editor.takeOver(first);
        // The 10 % is taken from the goods alone here: with the charges included it would be more
        // than 100.
        QCOMPARE(editor.totals()->finalTotal(), u"964.50"_s); // 1000 - 100 + 59 + 5 + 0.50
        QCOMPARE(editor.draft()->selectedParty().id, 4);

        Bill second = billOf({plain(1)}, 2); // neither has an order id
        // A name without a party id still counts as the walk-in customer, and the party of the
        // first bill must not linger.
        second.partyName = u"Cash"_s;
        editor.takeOver(second);
        QCOMPARE(sketch(editor), QString());
        add(editor, {0});
        QCOMPARE(editor.totals()->finalTotal(), u"100.00"_s);
        QCOMPARE(editor.draft()->selectedParty(), PartyListDatum::walkIn());
        QCOMPARE(editor.terms().refBillId, 2);
    }

    // Of a bill of 140.00: 2 at 30, 2 at 32, packing 20 with 18 %, less 5 %, less 0.22.
    void whatIsRefunded_data()
    {
        QTest::addColumn<QString>("steps"); // "0=1": one of the first line comes back
        QTest::addColumn<QString>("refund");
        // Charges, discount, round-off and total, in the order whatIsRefunded joins them. The
        // goods are 60 + 64 = 124; with 23.60 for packing that makes 147.60, 5 % of it is 7.38,
        // and 140.22 less 0.22 is 140.00.
        const QString all = u"23.60|7.38|0.22|140.00"_s;
        // While goods stay with the customer, the charge and the round-off are left out and the
        // discount is the same 5 % share: 30 - 1.50 = 28.50.
        QTest::newRow("one at 30") << "0=1"
                                   << "|1.50||28.50";
        QTest::newRow("a whole line") << "1=2"
                                      << "|3.20||60.80";
        QTest::newRow("everything") << "0=2 1=2" << all;
        // Dropping below the full bill takes the charge and round-off out again: 92 - 4.60 =
        // 87.40.
        QTest::newRow("one less after all") << "0=2 1=2 1=1"
                                            << "|4.60||87.40";
        QTest::newRow("all after one less") << "0=2 1=1 1=2" << all;
        QTest::newRow("all but a line that is removed") << "0=2 1=2 1=-"
                                                        << "|3.00||57.00";
        QTest::newRow("the same bill once more") << "0=2 1=2 discount=9 bill" << all;
        // A typed amount is no longer scaled with the goods: 147.60 - 9 - 0.22 = 138.38. A typed
        // percentage is kept as a percentage, so its amount still grows to 14.76.
        QTest::newRow("a discount that was typed stays") << "0=1 discount=9 0=2 1=2"
                                                         << "23.60|9|0.22|138.38";
        QTest::newRow("so does a percentage") << "0=1 percent=10 0=2 1=2"
                                              << "23.60|14.76|0.22|132.62";
        QTest::newRow("no discount") << "0=2 1=2 discount= 1=1"
                                     << "|||92.00";
        // Once removed, the bill's charge does not return with the last unit. The discount is 5 %
        // of what is left, 124, so 6.20.
        QTest::newRow("a charge that was taken away") << "0=2 1=2 charge=- 1=1 1=2"
                                                      << "|6.20|0.22|117.58";
        // A typed charge takes the place of the bill's: 5 % of 134 is 6.70, and 134 - 6.70 - 0.22
        // = 127.08.
        QTest::newRow("a charge that was typed") << "0=1 charge=10 0=2 1=2"
                                                 << "10.00|6.70|0.22|127.08";
        // A charge with neither name nor amount does not count as typed, so the bill's own charge
        // still comes in.
        QTest::newRow("an empty charge was begun") << "0=1 charge= 0=2 1=2" << all;
        // A typed round-off stays even for a partial return, and keeps the minus of the bill: 92 -
        // 4.60 - 1 = 86.40.
        QTest::newRow("a round-off that was typed") << "0=2 1=2 roundoff=1 1=1"
                                                    << "|4.60|1|86.40";
        QTest::newRow("without the round-off") << "0=2 1=2 roundoff=- 1=1 1=2"
                                               << "23.60|7.38||140.22";
    }
    void whatIsRefunded()
    {
        Bill bill = billOf({plain(2, 30), plain(2, 32)});
        bill.extraCharges = {{.chargeName = u"Packing"_s, .amount = 20, .gstPct = 18, .gstAmount = 3.6}};
        bill.discountType = u"flat"_s;
        bill.discountValue = 7.38;
        bill.roundoffType = u"-"_s;
        bill.roundoffAmount = 0.22;
        bill.totalAmount = 140;

        ReturnEditor editor;
        DraftTotals &totals = *editor.totals();
        AdditionalCharges &charges = *editor.draft()->additionalCharges();
        editor.takeOver(bill);
        QFETCH(QString, steps);
        for (const QString &step : steps.split(u' ')) {
            // A step splits at its first "=". The value is empty both for "bill" and for
            // "discount=", where it clears the field.
            const QString what = step.section(u'=', 0, 0), value = step.section(u'=', 1);
            if (what == u"bill") {
                editor.takeOver(bill);
            } else if (what == u"discount") {
                totals.setDiscountAmount(value);
            } else if (what == u"percent") {
                totals.setDiscountPercent(value);
            } else if (what == u"roundoff") {
                value == u"-" ? totals.setRoundOffEnabled(false) : totals.setRoundOff(value);
            } else if (what == u"charge") {
                // The bill's charge is present once everything has come back, so "charge=-" must
                // follow such steps or there is no first row to read. The cast drops what add
                // returns, since both arms of the conditional must be void.
                value == u"-" ? charges.remove(charges.rows()[0].chargeId)
                              : void(charges.add(value.isEmpty() ? QString() : u"Bag"_s, value));
            } else if (value == u"-") {
                editor.items()->remove(what.toInt());
            } else {
                // A new line starts with the full billed quantity and is then set to the wanted
                // one; a line that is already there just changes its quantity.
                if (!editor.items()->find(what.toInt())) add(editor, {what.toInt()});
                editor.items()->setQty(what.toInt(), value.toInt());
            }
        }
        // A switched-off round-off is shown as an empty field, whatever amount it may still hold.
        const QString roundOff = totals.roundOffEnabled() ? totals.roundOff() : QString();
        const QStringList shown{totals.charges(), totals.discountAmount(), roundOff, totals.finalTotal()};
        QTEST(shown.join(u'|'), "refund");
    }

    void theShareOfTheDiscount_data()
    {
        QTest::addColumn<double>("discount");
        QTest::addColumn<QString>("type");
        QTest::addColumn<double>("total");
        QTest::addColumn<QString>("refund"); // for one of three at 100 with 18 %
        // The bill is 354 - 118 = 236, and a third of it is 78.67. Rounding the discount's share
        // to a whole amount first would miss this.
        QTest::newRow("exact to the paisa") << 118.0 << "flat" << 236.0 << "78.67";
        // The discount exceeds the 354 billed, so the refund stops at zero.
        QTest::newRow("more than the total") << 400.0 << "flat" << 0.0 << "0.00";
        // 10 % of the 300 before tax is 30, not 35.40 of the taxed amount: 354 - 30 = 324, and a
        // third is 108.00.
        QTest::newRow("a percentage, before tax") << 10.0 << "percent" << 324.0 << "108.00";
    }
    void theShareOfTheDiscount()
    {
        QFETCH(double, discount);
        QFETCH(QString, type);
        QFETCH(double, total);
        Bill bill = billOf({plain(3)});
        bill.billItems[0].gstPct = 18;
        bill.discountValue = discount;
        bill.discountType = type;
        bill.totalAmount = total;
        ReturnEditor editor;
        editor.takeOver(bill);
        add(editor, {0});
        QCOMPARE(editor.totals()->finalTotal(), Money::fmt(total));
        editor.items()->setQty(0, 1);
        QTEST(editor.totals()->finalTotal(), "refund");
    }

    void theRefundFollowsTheTotalOfTheBill_data()
    {
        QTest::addColumn<Bill>("bill");
        QTest::addColumn<QString>("refunds"); // one of the first line, then all of the bill
        // The total is set before the change runs, so a change may overwrite it. Passing the
        // change as auto lets each row hand in its own lambda.
        const auto sold = [](const QList<BillItem> &items, double total, const auto &change) {
            Bill bill = billOf(items);
            bill.totalAmount = total;
            change(bill);
            return bill;
        };
        // The amount is captured by value because the returned lambda outlives this call.
        const auto roundedBy = [](double amount) {
            return [amount](Bill &bill) { bill.roundoffType = u"-"_s, bill.roundoffAmount = amount; };
        };
        // What stays with the customer is worth nothing, so the paid line counts as the whole bill
        // and its round-off applies at once.
        QTest::newRow("a gift is kept")
            << sold({plain(1, 100.4), plain(1, 0)}, 100, roundedBy(0.4)) << "100.00 100.00";
        // One unit costs 50, but no more than the 40 that was billed can come back.
        QTest::newRow("far rounded down") << sold({plain(2, 50)}, 40, roundedBy(60)) << "40.00 40.00";
        // The minus is given twice, in the type and in the amount, and still lowers the bill:
        // 100.22 - 0.22 = 100.00.
        QTest::newRow("a round-off with its sign")
            << sold({plain(2, 50.11)}, 100, roundedBy(-0.22)) << "50.11 100.00";
        // The type is not set. A flat 10 would leave 990, but the total says 900, so the discount
        // is read as 10 %.
        QTest::newRow("a percentage that is not called one")
            << sold({plain(10)}, 900, [](Bill &bill) { bill.discountValue = 10; }) << "90.00 900.00";
        BillItem rounded = plain(10, 28.57);
        rounded.gstPct = 5;
        // Ten at 28.57 plus 5 % come to 299.985; a full return still gives the billed 300.00.
        QTest::newRow("prices to the paisa") << sold({rounded}, 300, [](Bill &) {}) << "30.00 300.00";
        // Goods and charge with tax make 228. The other 12 of the total are refunded when
        // everything comes back, and not with a single unit.
        QTest::newRow("a cess on a charge") << sold({plain(2, 50)}, 240, [](Bill &bill) {
            bill.extraCharges = {{.chargeName = u"Cooler"_s, .amount = 100, .gstPct = 28, .gstAmount = 28}};
        }) << "50.00 240.00";
    }
    void theRefundFollowsTheTotalOfTheBill()
    {
        QFETCH(Bill, bill);
        ReturnEditor editor;
        editor.takeOver(bill);
        add(editor, {0});
        editor.items()->setQty(0, 1);
        const QString one = editor.totals()->finalTotal();
        for (int place = 1; place < bill.billItems.size(); ++place)
            add(editor, {place});
        // Brings the first line back to its full quantity, so that the second figure stands for
        // the whole bill.
        editor.items()->setQty(0, int(bill.billItems[0].qty));
        QTEST(one + u' ' + editor.totals()->finalTotal(), "refunds");
    }

    void noCashGoesOutByItselfForAnUnpaidBill()
    {
        Bill paid = billOf({plain(1)}, 1), open = billOf({plain(1)}, 2), alsoOpen = billOf({plain(1)}, 3);
        paid.balanceDueAmount = 0;
        open.balanceDueAmount = alsoOpen.balanceDueAmount = 40;
        ReturnEditor editor;
        editor.takeOver(paid);
        QCOMPARE(editor.paymentMode(), u"cash"_s);
        editor.takeOver(open);
        QCOMPARE(editor.paymentMode(), u"due"_s);
        QCOMPARE(editor.unpaidOfBill(), u"40.00"_s);
        editor.takeOver(paid);
        QCOMPARE(editor.paymentMode(), u"cash"_s);
        // A mode chosen for one bill is dropped when a bill with another id is taken over, and
        // kept when the same bill is taken over again.
        editor.setPaymentMode(u"card"_s);
        editor.takeOver(open);
        QCOMPARE(editor.terms().paymentStatus, u"due"_s);
        editor.setPaymentMode(u"card"_s);
        editor.takeOver(open);
        QCOMPARE(editor.terms().paymentStatus, u"card"_s);
        editor.takeOver(alsoOpen);
        QCOMPARE(editor.terms().paymentStatus, u"due"_s);
    }

    void whatAWalkInCustomerGetsBack()
    {
        const struct {
            double unpaid, returned;
            int party;
            // The amount returned less what is unpaid: 100 - 30 = 70.00. An empty text means that
            // the figure does not apply, as with a chosen mode or a known party, and differs from
            // "0.00", where the return just covers the debt.
            QString mode, toGiveBack;
        } cases[] = {{30, 1, 0, {}, u"70.00"_s}, {30, 2, 0, {}, u"170.00"_s}, {200, 2, 0, {}, u"0.00"_s},
                     {0, 2, 0, u"due"_s, {}},    {30, 2, 0, u"cash"_s, {}},   {30, 2, 7, {}, {}}};
        for (const auto &row : cases) {
            Bill bill = billOf({plain(2)});
            bill.balanceDueAmount = row.unpaid;
            bill.partyId = row.party;
            ReturnEditor editor;
            editor.takeOver(bill);
            if (!row.mode.isEmpty()) editor.setPaymentMode(row.mode);
            add(editor, {0});
            editor.items()->setQty(0, row.returned);
            QCOMPARE(editor.toGiveBack(), row.toGiveBack);
        }
    }

    void totals_data()
    {
        QTest::addColumn<double>("goods");
        QTest::addColumn<QString>("steps");
        QTest::addColumn<QString>(
            "shown"); // the two discount fields, total, net total, and the discount sent
        QTest::newRow("an amount as typed") << 300.0 << "amount 100"
                                            << "33.33|100|200.00|200.00|100";
        // The field keeps the 150 as typed, while the discount taken off and sent stops at the
        // goods' 1000.
        QTest::newRow("percent up to the goods") << 1000.0 << "percent 150"
                                                 << "150|1000.00|0.00|0.00|1000";
        QTest::newRow("an amount up to the goods") << 1000.0 << "amount 1500"
                                                   << "150.00|1500|0.00|0.00|1000";
        // Here the percentage covers goods and charge: 10 % of 1100 is 110.
        QTest::newRow("percent of a charge, too") << 1000.0 << "charge 100; percent 10"
                                                  << "10|110.00|990.00|990.00|110";
        QTest::newRow("an amount off a charge, too") << 20.0 << "charge 50; amount 30"
                                                     << "42.86|30|40.00|40.00|30";
        QTest::newRow("rounded down") << 100.4 << "down .40"
                                      << "||100.40|100.00|0";
        // 17.5 is 159.09 % of 11, the discount sent is cut to 11, and the round-off may not push
        // the total below zero.
        QTest::newRow("never asks for money") << 11.0 << "amount 17.5; down .5"
                                              << "159.09|17.5|0.00|0.00|11";
    }
    void totals()
    {
        QFETCH(double, goods);
        QFETCH(QString, steps);
        ReturnEditor editor;
        editor.takeOver(billOf({plain(1, goods)}));
        DraftTotals &totals = *editor.totals();
        for (const QString &step : steps.split(u"; "_s)) {
            const QString what = step.section(u' ', 0, 0), value = step.section(u' ', 1);
            if (what == u"charge") editor.draft()->additionalCharges()->add(u"Freight"_s, value);
            if (what == u"amount") totals.setDiscountAmount(value);
            if (what == u"percent") totals.setDiscountPercent(value);
            if (what == u"down") totals.setRoundOffEnabled(true), totals.setRoundOff(value);
        }
        // The goods come in after the discount was typed, so the other discount field and the
        // limits have to be worked out anew from the line.
        add(editor, {0});
        const QStringList shown{totals.discountPercent(), totals.discountAmount(), totals.afterDiscount(),
                                totals.finalTotal(), QString::number(editor.terms().discount)};
        QTEST(shown.join(u'|'), "shown");
    }
};

// The class is declared in a .cpp file, so its moc output has to be included here, after the
// class.
QUORVAN_TEST(ReturnLinesTest)
#include "tst_return_lines.moc"
