#include "business/add_busines_provider.h"
#include "stock/stock_list.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"

using namespace Qt::StringLiterals;

// Whole sales without the mouse, in a shop with many menu labels. All keys count from one empty bill to the
// next.
class SaleByKeysTest : public QObject {
    Q_OBJECT

    StandInServer m_server{{u"--full-shop"_s}};
    std::optional<TestWindow> m_window;
    int m_keys = 0;
    int m_letters = 0; // of searches

    QString keyboardPlace() const { return m_window->activeFocusItem()->objectName(); }
    QString here() const { return m_window->activeFocusItem()->property("text").toString(); }
    void sees(const QString &text)
    {
        QTRY_VERIFY2_WITH_TIMEOUT(m_window->read().contains(text), qPrintable(text), 30'000);
    }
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
        m_window.emplace(QSize(1280, 900));
        QVERIFY(signIn());
        sees(u"New Bill"_s);
        QVERIFY(await(stock->load()));
        beginNextBill();
        sees(u"Soap and care"_s);
        m_keys = m_letters = 0;
    }

    void cleanup()
    {
        endSession();
        m_window.reset();
    }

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
        for (const QString &step : way) {
            if (step.startsWith(u"see "_s))
                sees(step.sliced(4));
            else
                QVERIFY2(m_window->take(step), qPrintable(step));
        }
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
