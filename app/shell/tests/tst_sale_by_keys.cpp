#include "shell/tests/walk.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

// Whole sales without the mouse, in a shop with many menu labels. All keys count from one empty bill to the
// next.
class SaleByKeysTest : public Walk {
    Q_OBJECT
public:
    SaleByKeysTest() : Walk(QStringList{u"--full-shop"_s}) {}

private:
    int m_keys = 0;
    int m_letters = 0; // of searches

    QString keyboardPlace() const { return m_window->activeFocusItem()->objectName(); }
    QString here() const { return m_window->activeFocusItem()->property("text").toString(); }
    void press(Qt::Key key)
    {
        m_window->press(key);
        ++m_keys;
    }
    void type(const QString &text)
    {
        m_window->type(text);
        m_letters += int(text.size());
    }
    void add(const QString &product)
    {
        QCOMPARE(keyboardPlace(), u"productSearch"_s);
        type(product);
        press(Qt::Key_Return);
    }
    void beginNextBill()
    {
        press(Qt::Key_F2);
        sees(u"ITEMS(0)"_s);
        QTRY_COMPARE(keyboardPlace(), u"productSearch"_s);
    }
    QString counted() const { return u"%1 keys, %2 letters"_s.arg(m_keys).arg(m_letters); }
    QJsonObject saved() { return m_server.lastReceived(u"bills/save"_s)[u"fields"].toObject(); }

private Q_SLOTS:
    void init()
    {
        openHome();
        QVERIFY(await(stock->load()));
        beginNextBill();
        sees(u"Soap and care"_s);
        m_keys = m_letters = 0;
    }

    void cleanup() { close(); }

    void threeItemsInCash()
    {
        for (const char *product : {"suga", "eggs", "rusk"})
            add(QString::fromLatin1(product));
        press(Qt::Key_F9);
        sees(u"Customer Details"_s);
        press(Qt::Key_Return);
        press(Qt::Key_Return);
        sees(u"Invoice ID:"_s);
        beginNextBill();
        QCOMPARE(counted(), u"7 keys, 12 letters"_s);
        QCOMPARE(saved()[u"total_amount"], u"101.00"_s);
    }

    void aKnownCustomerOnCredit()
    {
        add(u"sug"_s);
        while (here() != u"Change"_s && m_keys < 50)
            press(Qt::Key_Tab);
        press(Qt::Key_Return);
        sees(u"Anjali Kulkarni"_s);
        type(u"anj"_s);
        press(Qt::Key_Return);
        QTRY_COMPARE(keyboardPlace(), u"productSearch"_s);
        press(Qt::Key_F9);
        sees(u"Invoice ID:"_s);
        beginNextBill();
        QCOMPARE(counted(), u"7 keys, 6 letters"_s);
        QVERIFY(saved().contains(u"party_id") && !saved().contains(u"received_amount"));
    }

    void theKeyboardComesBackToTheSearch_data()
    {
        QTest::addColumn<QStringList>("way");
        QTest::newRow("customer") << QStringList{"click Change", "click Anjali Kulkarni"};
        QTest::newRow("new customer") << QStringList{
            "click Change", "click Add New Party", "type 9000012345", "press Return", "type Meena Joshi",
            "press Return", "see Party saved",     "press Escape",    "press Escape"};
        QTest::newRow("new product") << QStringList{
            "click newproduct", "type Tea",     "press Tab", "press Space", "type k",
            "press Return",     "press Tab",    "type 118",  "press Tab",   "press Space",
            "type gst 5",       "press Return", "click Save"};
    }
    void theKeyboardComesBackToTheSearch()
    {
        QFETCH(QStringList, way);
        add(u"sug"_s);
        take(way);
        QTRY_COMPARE(keyboardPlace(), u"productSearch"_s);
        if (way.last() == u"click Save")
            QCOMPARE(m_server.lastReceived(u"product/add-stock"_s)[u"fields"][u"gst_percent"], u"5.00"_s);
        QCOMPARE(m_window->activeFocusItem()->property("selectedText"),
                 u"sug"_s); // the next search replaces it
    }

    void theQuantityOfScannedGoodsIsOneTabAway()
    {
        m_window->scan(u"890100000006"_s);
        sees(u"ITEMS(1)"_s);
        press(Qt::Key_Tab);
        m_window->type(u"12"_s);
        press(Qt::Key_Return);
        QVERIFY(m_window->find(u"₹ 84.00"_s)); // eggs at 7.00
        QCOMPARE(keyboardPlace(), u"productSearch"_s);
    }
};

QUORVAN_TEST(SaleByKeysTest)
#include "tst_sale_by_keys.moc"
