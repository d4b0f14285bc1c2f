#include "business/tests/till_settings.h"
#include "restaurant/tests/evening.h"
#include "restaurant/tests/staff_window.h"
#include "server/live/chat_user_list_provider.h"
#include "stock/stock_list.h"
#include <QJsonDocument>

// Goods of all kinds, entered one after the other in a shop that also cooks, then sold by their codes.
class ProductEntryTest : public QObject {
    Q_OBJECT

    struct Goods {
        QString name;
        double price;
        double gst;
        QString code;
    };

    StandInServer m_server;
    std::optional<StaffWindow> m_window;
    QList<Goods> m_entered;
    int m_keys = 0; // beside the text

    void sees(const QString &text)
    {
        QTRY_VERIFY2_WITH_TIMEOUT(m_window->read().contains(text) && !openDialogs->waiting(),
                                  qPrintable(text + u" in "_s + m_window->read()), 30'000);
    }
    void tap(const QString &text) { m_window->tap(text); }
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
        if (m_window->activeFocusItem()->property("text") == item) return;
        press(Qt::Key_Space);
        tap(item);
        QTRY_COMPARE(field(), label);
    }

    void begin(const Goods &goods)
    {
        m_entered += goods;
        m_keys = 0;
        tap(u"Add Product"_s);
        sees(u"Product name"_s);
        QTRY_COMPARE(field(), u"Product name"_s);
        m_window->type(goods.name);
    }
    void priceIt()
    {
        const Goods &goods = m_entered.last();
        fill(u"Sale price"_s, QString::number(goods.price));
        choose(u"GST rate"_s, goods.gst ? u"GST %1%"_s.arg(goods.gst) : u"No GST"_s);
    }
    void scanAndSave()
    {
        goTo(u"Barcode"_s);
        m_window->scan(m_entered.last().code);
        tap(u"Save"_s);
        QTRY_VERIFY(m_window->isFree() && !m_window->find(u"Save"_s));
        QCOMPARE(stock->rows().first().productName, m_entered.last().name);
        QCOMPARE(stock->rows().first().barcode, m_entered.last().code);
    }
    void enter(const Goods &goods, const QString &unit)
    {
        begin(goods);
        choose(u"Unit"_s, unit);
        priceIt();
        scanAndSave();
    }

private Q_SLOTS:
    void init()
    {
        m_server.control(u"edit"_s,
                         {{"table", "businesses"},
                          {"match", QJsonObject{{"id", bhojanalay}}},
                          {"values", QJsonObject{{"super_category", "1,3"}, {"sub_category", "1,11"}}}});
        m_window.emplace(QSize(1280, 1000));
        QVERIFY(signIn());
        sees(u"New Invoice"_s);
        business->setSelectedBusiness(bhojanalay);
        QVERIFY(await(stock->load()));
        QTRY_VERIFY(liveChannel->isConnected());
    }

    void cleanup()
    {
        endSession();
        m_window.reset();
    }

    void tenOfAllKinds()
    {
        tap(u"More"_s);
        begin({u"Tea 250 g"_s, 118, 18, u"8901000000017"_s});
        goTo(u"Unit"_s);
        press(Qt::Key_Space);
        tap(u"More units"_s);
        tap(u"Piece (PCS)"_s);
        m_window->keepPicture(u"units"_s);
        tap(u"Save"_s);
        QTRY_COMPARE(m_window->activeFocusItem()->property("text"), u"Piece"_s);
        priceIt();
        for (const char *section : {"Prices and tax", "Stock", "Codes"})
            tap(QString::fromLatin1(section));
        m_window->keepPicture(u"first"_s);
        fill(u"Quantity in stock"_s, u"10"_s);
        scanAndSave();
    }
};

QUORVAN_TEST(ProductEntryTest)
#include "tst_product_entry.moc"
