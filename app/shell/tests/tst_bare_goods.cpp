#include "business/add_busines_provider.h"
#include "business/tests/till_settings.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QJsonArray>
#include <QJsonDocument>

using namespace Qt::StringLiterals;

// Goods of which the server says too little: devserver/start_data/bare_goods.py has them.
class BareGoodsTest : public QObject {
    Q_OBJECT

    StandInServer m_server{{u"--paraphrase"_s}};
    std::optional<TestWindow> m_window;

    void take(const QStringList &steps)
    {
        for (const QString &step : steps)
            if (step.startsWith(u"see "))
                sees(step.mid(4));
            else
                QVERIFY2(m_window->take(step), qPrintable(step + " in " + m_window->read()));
    }
    void sees(const QString &text)
    {
        QTRY_VERIFY2_WITH_TIMEOUT(m_window->read().contains(text),
                                  qPrintable(text + " in " + m_window->read()), 5'000);
    }
    QJsonObject sentLine()
    {
        const QJsonValue products = m_server.lastReceived("bills/save")["fields"].toObject()["products"];
        return QJsonDocument::fromJson(products.toString().toUtf8())[0].toObject();
    }

private Q_SLOTS:
    void initTestCase()
    {
        m_window.emplace(QSize(1280, 900));
        QVERIFY(signIn());
        QTRY_VERIFY_WITH_TIMEOUT(business->id() && !m_window->find("Setting up your account"), 30'000);
        QVERIFY(saveTillSettings({{PosSettings::AskForWalkIn, false}}));
    }

    void cleanupTestCase()
    {
        endSession();
        m_window.reset();
    }

    void areSold_data()
    {
        QTest::addColumn<QStringList>("steps");
        QTest::addColumn<QString>("line");    // on the screen
        QTest::addColumn<QByteArray>("sent"); // of that line
        QTest::newRow("no price") << QStringList{"type Jaggery", "press Return", "type 65", "press Return"}
                                  << "Jaggery|₹65.00|₹65.00" << QByteArray(R"({"stock_id": 29, "rate": 65})");
        QTest::newRow("no stock id") << QStringList{"type Rose soap", "press Return", "click 1", "type 4",
                                                    "press Return"}
                                     << "Rose soap|₹232.00|₹58.00"
                                     << QByteArray(R"({"stock_id": null, "rate": 58})");
        QTest::newRow("a unit without an id")
            << QStringList{"scan 890100000070"} << "Ghee 1 l|₹640.00|₹640.00"
            << QByteArray(R"({"unit_id": null, "stock_reduce_qty": 1})");
        QTest::newRow("a batch without a price")
            << QStringList{"type Honey", "press Return", "see #HN-02",
                           "press Down", "press +",      "press Return"}
            << "Honey 500 g|₹210.00" << QByteArray(R"({"batch": [{"batch_id": 7, "batch_number": "HN-02",
                "qty": 1, "unit": "BTL", "unit_id": 5, "base_qty": 1, "price": 210}]})");
        QTest::newRow("a serial number without an id")
            << QStringList{"type Mixer", "press Return", "see MG-2", "click MG-2", "click Done"}
            << "Mixer grinder|₹2400.00"
            << QByteArray(R"({"imei_items": [{"imei_id": "", "imei_number": "MG-2"}]})");
        QTest::newRow("a serial number that the server doesn't know")
            << QStringList{"type Mixer", "press Return", "see MG-1",
                           "type MG-9",  "press Return", "click Done"}
            << "Mixer grinder|₹2400.00"
            << QByteArray(R"({"imei_items": [{"imei_id": 0, "imei_number": "MG-9"}]})");
    }
    void areSold()
    {
        QFETCH(QStringList, steps);
        QFETCH(QString, line);
        QFETCH(QByteArray, sent);
        take({"press F2", "see ITEMS(0)", "see Jaggery"});
        take(steps);
        sees(line);
        m_window->keepPicture();
        take({"press F9", "see NET TOTAL"});
        const QJsonObject found = sentLine(), expected = QJsonDocument::fromJson(sent).object();
        for (const QString &key : expected.keys())
            QCOMPARE(found.contains(key) ? found[key] : QJsonValue(), expected[key]);
    }
};

QUORVAN_TEST(BareGoodsTest)
#include "tst_bare_goods.moc"
