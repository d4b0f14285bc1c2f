/*
 * Drives the product form, the bill and the kitchen order through the window, with keys, taps and
 * scans as a shopkeeper would make them. The helpers work on the field that has the focus: they
 * walk to a field by its label, then fill it or pick from its list. The goods given to begin() are
 * kept, and the price, the saved name, the scan at the till and the check of the sold row are
 * taken from them, so entering has to come before selling. A second test changes a product's price
 * in steps and compares what a bill and a barcode label say of it.
 */
#include "business/tests/till_settings.h"
#include "cart/draft/bill_draft.h"
#include "catalogue/labels/barcode_label.h"
#include "core/formats/money.h"
#include "restaurant/tests/evening.h"
#include "restaurant/tests/staff_window.h"
#include "server/live/chat_user_list_provider.h"
#include "shell/tests/walk.h"
#include "stock/stock_list.h"
#include <QJsonDocument>

// Goods of all kinds, entered one after the other in a shop that also cooks, then sold by their codes.
class ProductEntryTest : public WalkIn<StaffWindow> {
    Q_OBJECT

    struct Goods {
        QString name;
        double price;
        double gst;
        QString code;
    };

    // The last entry is the product being entered now. The list is not emptied between tests, so
    // the ten items that sellAll() expects rely on one test alone calling begin().
    QList<Goods> m_entered;
    int m_keys = 0; // beside the text

    void tap(const QString &text) { m_window->tap(text); }
    // Keys sent through here are counted, be it Enter, Space or a function key; typed text, taps
    // and scans are not.
    void press(Qt::Key key)
    {
        m_window->press(key);
        ++m_keys;
    }
    QString field() const
    {
        const QQuickItem *item = m_window->activeFocusItem();
        const QString label = item->property("label").toString();
        return label.isEmpty() ? item->property("hint").toString() : label;
    }
    void goTo(const QString &label)
    {
        // Enter leads on to the next field. A label not met within 30 steps fails the check and is
        // named in its message, so a misspelt one cannot keep the loop running.
        for (int steps = 0; field() != label; ++steps) {
            QVERIFY2(steps < 30, qPrintable(label));
            press(Qt::Key_Return);
        }
    }
    void fill(const QString &label, const QString &text)
    {
        goTo(label);
        m_window->type(text);
    }
    void choose(const QString &label, const QString &item)
    {
        goTo(label);
        // A value that already stands is left alone and costs no key. Opening the list takes one
        // Space, which counts in m_keys.
        if (m_window->activeFocusItem()->property("text") == item) return;
        press(Qt::Key_Space);
        tap(item);
        QTRY_COMPARE(field(), label);
    }

    void begin(const Goods &goods)
    {
        m_entered += goods;
        tap(u"Add Product"_s);
        // The form has to be open with the focus on the name, or the text would go elsewhere. The
        // count starts after this, so m_keys tells what this product took.
        QTRY_VERIFY(m_window->find(u"Save"_s) && field() == u"Product name"_s);
        m_keys = 0;
        m_window->type(goods.name);
    }
    void priceIt()
    {
        const Goods &goods = m_entered.last();
        // QString::number() keeps six significant digits: 11800 and 0.05 are typed as they stand,
        // but 1234567 would become 1.23457e+06.
        fill(u"Sale price"_s, QString::number(goods.price));
        choose(u"GST rate"_s, goods.gst ? u"GST %1%"_s.arg(goods.gst) : u"No GST"_s);
    }
    void scanAndSave()
    {
        const Goods &goods = m_entered.last();
        m_window->scan(goods.code);
        m_window->keepPicture(goods.name);
        tap(u"Save"_s);
        QTRY_VERIFY2(m_window->isFree() && !m_window->find(u"Save"_s), qPrintable(m_window->read()));
        // Relies on the stock list putting the product just saved in its first row.
        QCOMPARE(stock->rows().first().fullName(), goods.name);
        QCOMPARE(stock->rows().first().barcode, goods.code);
    }

    // The list of more units calls it "Piece (PCS)" while the field then shows "Piece", so both
    // texts are passed.
    void chooseNewUnit(const QString &row, const QString &unit)
    {
        goTo(u"Unit"_s);
        press(Qt::Key_Space);
        tap(u"More units"_s);
        tap(row);
        tap(u"Save"_s);
        QTRY_COMPARE(m_window->activeFocusItem()->property("text"), unit);
    }

    // The products of the last saved bill come as JSON text inside a field, so they are parsed
    // once more. The name in a row may be just the start of the entered one, and the first match
    // wins. Without a match the empty object gives a rate of 0, which fails the check in
    // sellAll(), as the goods have prices above 0.
    QJsonObject soldRow(const QString &name)
    {
        const QByteArray rows =
            m_server.lastReceived(u"bills/save"_s)[u"fields"][u"products"].toString().toUtf8();
        for (const QJsonValue &row : QJsonDocument::fromJson(rows).array())
            if (name.startsWith(row[u"product_name"].toString())) return row.toObject();
        return {};
    }

private Q_SLOTS:
    void init()
    {
        // Changed on the server before the window opens, so that the app loads the business with
        // these values.
        m_server.control(u"edit"_s,
                         {{"table", "businesses"},
                          {"match", QJsonObject{{"id", bhojanalay}}},
                          {"values", QJsonObject{{"super_category", "1,3"}, {"sub_category", "1,11"}}}});
        openHome({1280, 1000});
        business->setSelectedBusiness(bhojanalay);
        QVERIFY(await(stock->load()));
        QTRY_VERIFY(liveChannel->isConnected());
    }

    void cleanup() { close(); }

    void tenOfAllKinds()
    {
        tap(u"More"_s);
        begin({u"Tea 250 g"_s, 118, 18, u"8901000000017"_s});
        chooseNewUnit(u"Piece (PCS)"_s, u"Piece"_s);
        priceIt();
        for (const char *section : {"Prices and tax", "Stock", "Codes"})
            tap(QString::fromLatin1(section));
        tap(u"Quantity in stock"_s);
        m_window->type(u"10"_s);
        scanAndSave();

        // All that a grocer knows of it: only Enter, and one scan.
        begin({u"Green tea 100 g"_s, 236, 18, u"8901000000024"_s});
        priceIt();
        fill(u"Purchase price"_s, u"180"_s);
        fill(u"MRP"_s, u"250"_s);
        fill(u"Quantity in stock"_s, u"20"_s);
        fill(u"HSN or SAC code"_s, u"0902"_s);
        // Counted from the name up to the scan. A Space to open the list of GST rates would count
        // as well.
        QCOMPARE(m_keys, 15);
        scanAndSave();

        begin({u"Salt 1 kg"_s, 20, 0, u"8901000000031"_s});
        priceIt();
        scanAndSave();

        begin({u"Loose sugar"_s, 0.05, 5, u"8901000000048"_s});
        chooseNewUnit(u"Gram (GM)"_s, u"Gram"_s);
        priceIt();
        // With Gram as the unit the label names it, so goTo() has to look for the longer text.
        fill(u"Quantity in stock (Gram)"_s, u"50000"_s);
        scanAndSave();

        begin({u"Juice 200 ml"_s, 11.2, 12, u"8901000000055"_s});
        choose(u"Unit"_s, u"Piece"_s);
        priceIt();
        tap(u"Packaging"_s);
        tap(u"Add a pack"_s);
        choose(u"Pack"_s, u"Bottle"_s);
        fill(u"Piece per pack"_s, u"5"_s);
        // goTo() searches onward from the focused field, so this is the price of the pack and not
        // of the product: 50 for five pieces that cost 56 one by one.
        fill(u"Sale price"_s, u"50"_s);
        scanAndSave();

        begin({u"Paneer 200 g"_s, 95, 5, u"8901000000062"_s});
        priceIt();
        choose(u"Counted by"_s, u"Batches"_s);
        tap(u"Add a batch"_s);
        m_window->type(u"P1"_s);
        fill(u"Quantity received"_s, u"8"_s);
        fill(u"Expires"_s, u"08/48"_s);
        scanAndSave();

        begin({u"Phone"_s, 11800, 18, u"8901000000079"_s});
        priceIt();
        choose(u"Counted by"_s, u"Serial numbers"_s);
        tap(u"Add a number"_s);
        m_window->scan(u"352099001761481"_s);
        tap(u"Product"_s); // the next scan is no serial number
        scanAndSave();

        begin({u"Neem soap 75 g"_s, 38, 18, u"8901000000086"_s});
        priceIt();
        scanAndSave();

        begin({u"Home delivery"_s, 59, 18, u"8901000000093"_s});
        tap(u"Service"_s);
        tap(u"Service name"_s);
        priceIt();
        scanAndSave();

        begin({u"Thali"_s, 105, 5, u"8901000000109"_s});
        choose(u"Unit"_s, u"Plate"_s);
        priceIt();
        scanAndSave();

        sellAll();
        cookTheThali();
    }

    void aLabelAndABillSayTheSame()
    {
        business->setSelectedBusiness(kirana);
        QVERIFY(await(stock->load()));
        const int paneer = 13; // at 95, as its two batches on sale
        // Finds the price field by the price standing in it and types over it, so the first text
        // has to be the current price.
        const auto change = [&](const QString &before, const QString &after) {
            panelNavProvider->push(u"PeekBottomSheet"_s, {{"editor", QVariantMap{{"stockId", paneer}}}});
            tap(before);
            m_window->press(Qt::Key_A, Qt::ControlModifier);
            m_window->type(after);
            m_window->keepPicture(u"%1 to %2"_s.arg(before, after));
            tap(u"Save"_s);
            QTRY_VERIFY(m_window->isFree() && !m_window->find(u"Save"_s));
        };
        // Puts one piece of each batch on a bill of its own, so that a subtotal is the price of
        // one batch. A batch that the bill refuses adds nothing to the list.
        const auto billed = [&] {
            QStringList prices;
            for (const Batch &batch : stock->find(paneer)->batches) {
                BillDraft bill;
                if (bill.changeBatchQty(paneer, batch.batchId, 1)) prices += Money::text(bill.itemSubtotal());
            }
            return prices.join(u' ');
        };
        const auto printed = [&] { return BarcodeLabel::of(*stock->find(paneer), 1).price; };

        change(u"95"_s, u"99"_s);
        QCOMPARE(billed(), u"99.00 99.00"_s);
        QCOMPARE(printed(), u"₹ 99.00"_s);
        // One batch gets its own price on the server. Going from 99 to 97 must then move the other
        // batch and leave this one at 90. With two prices on sale the label shows none; once both
        // are at 90 it shows a price again.
        m_server.control(u"edit"_s,
                         {{"table", "batches"},
                          {"match", QJsonObject{{"batch_number", "PN-03"}}},
                          {"values", QJsonObject{{"sale_price", 90}, {"unit_pricing", QJsonArray()}}}});
        change(u"99"_s, u"97"_s);
        QCOMPARE(billed(), u"97.00 90.00"_s);
        QCOMPARE(printed(), QString());
        change(u"97"_s, u"90"_s);
        QCOMPARE(billed(), u"90.00 90.00"_s);
        QCOMPARE(printed(), u"₹ 90.00"_s);
    }

private:
    void sellAll()
    {
        goHome();
        press(Qt::Key_F2);
        sees(u"ITEMS(0)"_s);
        for (const Goods &goods : std::as_const(m_entered)) {
            m_window->scan(goods.code);
            // The phone is sold by its serial number, so that and Enter follow its code. The other
            // goods need nothing more at this point.
            if (goods.name != u"Phone") continue;
            sees(u"Phone"_s);
            m_window->scan(u"352099001761481"_s);
            press(Qt::Key_Return);
        }
        sees(u"ITEMS(10)"_s);
        m_window->keepPicture(u"bill"_s);
        // The first F9 stops at the loose sugar, whose code says nothing of the weight. With 500
        // grams entered, the second goes on to the customer.
        press(Qt::Key_F9);
        sees(u"Loose sugar: how many grams?"_s);
        m_window->type(u"500"_s);
        press(Qt::Key_F9);
        sees(u"Customer Details"_s);
        press(Qt::Key_Return);
        press(Qt::Key_Return);
        sees(u"Invoice ID:"_s);
        for (const Goods &goods : std::as_const(m_entered)) {
            const QJsonObject row = soldRow(goods.name);
            QCOMPARE(row[u"gst_pct"].toDouble(), goods.gst);
            // The entered price includes GST and the rate does not: tea at 118 with 18% has a rate
            // of 100, and 100 × 118 is 100 × 118. A rate rounded to paise would show up here:
            // sugar at 0.05 with 5% would give 0.05 × 105 = 5.25 instead of 5.
            QCOMPARE(row[u"rate"].toDouble() * (100 + goods.gst), 100 * goods.price);
        }
    }

    void cookTheThali()
    {
        QVERIFY(saveTillSettings({{PosSettings::PrintKot, false}}));
        goHome();
        tap(u"Tables"_s);
        m_window->addGuest(u"Table 1"_s, u"Rao"_s);
        tap(u"Rao"_s);
        m_window->type(u"Thali"_s);
        press(Qt::Key_Return);
        m_window->sendToKot({});
        sees(u"KOT Sent to Kitchen"_s);
        // The kitchen order carries the price with GST, 105, where the bill sent a rate of 100.
        QCOMPARE(linesOnServer(1), u"1 Thali at 105"_s);
    }
};

QUORVAN_TEST(ProductEntryTest)
#include "tst_product_entry.moc"
