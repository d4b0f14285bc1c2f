/*
 * Enters a supplier's bill through the window, with scans, batches, serial numbers, charges and a
 * photo, then follows it to the server, the stock and the supplier's dues. A half-written sale is
 * opened first and looked at again in the end, to show that the purchase left it alone. The buying
 * steps run one after the other on the open purchase page. Their quantities and prices return in
 * the totals and counts checked later, so a change to one of them needs new numbers there.
 */
#include "business/add_busines_provider.h"
#include "cart/scanning/bill_scanner.h"
#include "core/storage/pref_utils.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "parties/due_party_list.h"
#include "server/api.h"
#include "server/urls.h"
#include "stock/stock_list.h"
#include "testing/chosen_file.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QQuickItem>

using namespace Qt::StringLiterals;

// From a supplier's paper bill, by way of the catalogue's batch page, to the stock and his dues.
class PurchaseToStockTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    QTemporaryDir m_folder;
    std::optional<TestWindow> m_window;

    static constexpr int Wholesaler = 3;
    // Returns a copy, so a new count is seen by calling it again, as QTRY_COMPARE does on each
    // try. The sku has to be in the loaded stock.
    static StockListDatum product(const char *sku)
    {
        return *std::ranges::find(stock->rows(), QLatin1StringView(sku), &StockListDatum::sku);
    }
    static bool hasSheet() { return openDialogs->sheets()->rowCount() > 0; }
    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text)
    {
        m_window->grabWindow(); // lays out what has changed
        QVERIFY2(m_window->click(text), qPrintable(text));
    }
    void enter(const QString &text)
    {
        m_window->type(text);
        m_window->press(Qt::Key_Return);
    }

    // Gives null if the page does not come up, which the caller checks. It waits with qWaitFor()
    // because the QTRY macros return without a value and so do not fit a function that has to
    // return one.
    BillDraft *writeHalfASale()
    {
        panelNavProvider->push(u"NewInvoiceTab"_s);
        if (!QTest::qWaitFor([&] { return shows("ITEMS(0)"); })) return nullptr;
        BillDraft *sale = BillScanner::onTop()->draft();
        sale->setBillQty(product("KIR-004").stockId, 2);
        sale->additionalCharges()->add(u"Packing"_s, u"5"_s);
        return sale;
    }

    // A box holds 12 bottles, so the three raise the stock by 36.
    void buyThreeBoxesOfOil()
    {
        m_window->scan("KIR-004");
        click("BTL");
        click("Box");
        QTRY_VERIFY(shows("₹1500.00") && !hasSheet());
        click("1");
        // The old quantity has to be selected before typing, so that 3 replaces the 1 and is not
        // added to it.
        QTRY_COMPARE(m_window->activeFocusItem()->property("selectedText"), u"1"_s);
        enter("3");
    }

    // Two scans of the same code make a quantity of 2, which is 60.00 at 30.00 and 1.60 at the new
    // price.
    void buyTwoSoapsAtEightyPaise()
    {
        m_window->scan("KIR-020");
        m_window->scan("KIR-020");
        QTRY_VERIFY(shows("₹60.00"));
        click("₹30.00");
        QTRY_VERIFY(shows("Purchase price"));
        enter("0.80");
        QTRY_VERIFY(shows("₹1.60") && !hasSheet());
    }

    void buyThreeCookers()
    {
        m_window->scan("KIR-050");
        QTRY_VERIFY(shows("Done"));
        // The second number is in stock already and must be refused without disturbing the ones
        // after it: four scans, three selected.
        for (const char *number : {"NEW-001", "PC3L26001", "NEW-002", "NEW-003"})
            m_window->scan(number);
        QVERIFY(shows("PC3L26001 is already in stock") && shows("3 selected"));
        click("Done");
        QTRY_VERIFY(!hasSheet());
    }

    void buyPaneerOfAnOldAndTwoNewBatches()
    {
        m_window->scan("KIR-040");
        QTRY_VERIFY(shows("#PN-02"));
        m_window->press(Qt::Key_Up);
        m_window->press(Qt::Key_Return); // on "New batch"
        QTRY_COMPARE(m_window->activeFocusItem()->property("hint"), u"Batch number"_s);
        enter("PN-05");
        QCOMPARE(m_window->activeFocusItem()->property("hint"), u"Manufactured"_s); // the bill says how many
        click("Save");
        QTRY_VERIFY(!shows("Batch number") && !openDialogs->waiting());
        // The new batch now waits for its quantity, which the batch page did not ask for.
        enter("6");
        QTRY_VERIFY(!hasSheet());

        m_window->scan("KIR-040");
        QTRY_VERIFY(shows("#PN-02"));
        // No key is needed to choose here: the 4 goes to a batch already in stock, the one counted
        // as 22 + 4 at the end.
        enter("4");
        QTRY_VERIFY(!hasSheet());

        click("+ Add Item");
        QTRY_COMPARE(m_window->activeFocusItem()->objectName(), u"productSearch"_s);
        m_window->type("paneer");
        // Once the other goods are filtered out, the "Add Item" that is left belongs to the
        // paneer.
        QTRY_VERIFY(!shows("Onions"));
        click("Add Item");
        QTRY_COMPARE(m_window->activeFocusItem()->property("hint"), u"Batch number"_s);
        m_window->type("PN-04");
        click("Save");
        QTRY_VERIFY(!hasSheet() && !openDialogs->waiting());

        click("Added");
        QTRY_VERIFY(shows("#PN-04"));
        // Three steps down lead to PN-04, the batch just made.
        for (int row = 0; row < 3; ++row)
            m_window->press(Qt::Key_Down);
        enter("4");
        QTRY_VERIFY(!hasSheet());
        click("Add to Bill");
    }

private Q_SLOTS:
    void stockAndDuesRiseOnceAndTheSaleBesideItStays()
    {
        // A warning that names a QML file fails the test, even if the page still works.
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        m_window.emplace(QSize(400, 900));
        QVERIFY(signIn());
        QTRY_VERIFY_WITH_TIMEOUT(business->id() && !shows("Setting up your account"), 30'000);
        QVERIFY(await(stock->load()) && await(duePartyList->load()));
        // Read before the purchase, since the test checks the rise and not a fixed sum.
        const double dueBefore = duePartyList->find(Wholesaler)->totalDue.value();
        PrefUtils::setIsGridView(false); // rows lead to the batch page
        const QPointer sale = writeHalfASale();
        QVERIFY(sale);

        // The platform services own the dialogs after reset(). The plain pointer is kept to set
        // the file now and to read its path at the end.
        auto *photo = new ChosenFile;
        platformServices().fileDialogs.reset(photo);
        // A picture of the window serves as the paper bill, under a name outside ASCII that has to
        // survive the way to the page.
        photo->file = m_folder.filePath(u"बिल.png"_s);
        QVERIFY(m_window->grabWindow().save(photo->file));

        panelNavProvider->push(u"PurchaseInvoiceCreateBill"_s);
        QTRY_COMPARE(m_window->activeFocusItem()->property("headingtext"), u"Supplier Invoice No."_s);
        enter("GWT/2300");
        m_window->press(Qt::Key_Return); // on "Change"
        click("Gujarat Wholesale Traders");
        QTRY_VERIFY(shows("+91 9898054321"));
        buyThreeBoxesOfOil();
        buyTwoSoapsAtEightyPaise();
        buyThreeCookers();
        buyPaneerOfAnOldAndTwoNewBatches();
        click("Tap to attach bill or damaged item photo");
        click("File");
        QTRY_VERIFY(shows("बिल.png") && !hasSheet());
        click("Additional Charges");
        enter("Freight");
        m_window->type("150");
        click("Discounts");
        m_window->press(Qt::Key_Tab);
        m_window->type("500");
        click("Round Off");
        m_window->type("-.5");
        // The goods come to 9161.60, with 150 freight to 9311.60, and less the discount of 500 and
        // 0.50 of rounding to 8811.10.
        QVERIFY(shows("₹ 9161.60") && shows("₹ 9311.60") && shows("₹ 8811.10"));

        click("Save Purchase Bill");
        QTRY_COMPARE(panelNavProvider->current()->name(), u"BillInvoiceScreen"_s);
        QVERIFY(!panelNavProvider->holds(u"PurchaseInvoiceCreateBill"_s));

        const QString id = panelNavProvider->current()->properties()[u"orderId"_s].toString();
        const Reply reply = await(Api::request(u"Bill"_s, HttpMethod::get, u"bills/getbill/"_s + id));
        const QJsonValue bill = reply.content()[u"data"][u"bill"];
        const auto amount = [&](const char *key) { return bill[key].toVariant().toDouble(); };
        QCOMPARE(amount("subtotal") + amount("gst_amount"), 9161.6); // the server adds up the rows
        QCOMPARE(amount("due_amount"), 8811.1);
        QCOMPARE(bill[u"invoice_number"], u"GWT/2300"_s);

        // There were 46 bottles, and 3 boxes of 12 came in. The 2 on the unsaved sale are not
        // taken off.
        QTRY_COMPARE(product("KIR-004").qtyOnHand, 46 + 36);
        QCOMPARE(product("KIR-020").salePrice.value(), 38); // a cheap delivery makes no cheap sale
        QStringList unsold;
        // The copy from product() lives until the loop ends, because the range refers to a member
        // of it.
        for (const ImeiDatum &serial : product("KIR-050").imei)
            if (!serial.isSold()) unsold += serial.imeiNumber;
        // Sorting makes the check independent of the order in the stock. PC3L26001 must stand here
        // once, though it was scanned again.
        unsold.sort();
        QCOMPARE(unsold.join(u' '), u"NEW-001 NEW-002 NEW-003 PC3L26001 PC3L26002 PC3L26003 PC3L26004"_s);
        QList<int> left;
        for (const Batch &batch : product("KIR-040").batches)
            left += batch.qtyRemaining;
        // Of the three older batches the second gained 4; the new ones follow in the order they
        // were made, with 6 and 4.
        QCOMPARE(left, QList({3, 22 + 4, 30, 6, 4}));
        QTRY_COMPARE(duePartyList->find(Wholesaler)->totalDue, dueBefore + 8811.1);
        QCOMPARE(m_server.requests("bills/save"), 1);

        QNetworkAccessManager network;
        QNetworkReply *copy =
            network.get(QNetworkRequest(QUrl(Urls::baseurl()).resolved(bill[u"document_image"].toString())));
        QTRY_VERIFY(copy->isFinished());
        QFile original(photo->file);
        QVERIFY(original.open(QFile::ReadOnly));
        // The same bytes have to come back, so a photo that was scaled or packed anew on its way
        // would fail.
        QCOMPARE(copy->readAll(), original.readAll());

        // The QPointer turns null if the draft is deleted, so this also shows that the sale
        // outlived the purchase. Its two bottles at 145 still make 290, and the supplier has not
        // become its party.
        QVERIFY(sale && sale->billItems().size() == 1);
        QCOMPARE(sale->itemSubtotal(), 290);
        QCOMPARE(sale->additionalCharges()->total(), 5);
        QCOMPARE(sale->selectedParty().id, 0);
    }

    void cleanup()
    {
        endSession();
        m_window.reset();
    }
};

QUORVAN_TEST(PurchaseToStockTest)
#include "tst_purchase_to_stock.moc"
