#include "business/add_busines_provider.h"
#include "stock/stock_list.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"

using namespace Qt::StringLiterals;

// Whole sales without the mouse, in a shop with many menu labels. All keys count from one empty bill to the next.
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
    QJsonObject saved() { return m_server.lastReceived(u"bills/save"_s)[u"fields"].toObject(); }

private Q_SLOTS:
    void init()
    {
        m_window.emplace(QSize(1280, 900));
        QVERIFY(signIn());
        QTRY_VERIFY_WITH_TIMEOUT(business->id() && !m_window->find(u"Setting up your account"_s), 30'000);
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
        qInfo() << m_keys << m_letters << saved()[u"total_amount"];
        QCOMPARE(m_keys, 7);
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
        qInfo() << m_keys << m_letters << saved()[u"party_id"];
        QCOMPARE(m_keys, 7);
    }
};

QUORVAN_TEST(SaleByKeysTest)
#include "tst_sale_by_keys.moc"
