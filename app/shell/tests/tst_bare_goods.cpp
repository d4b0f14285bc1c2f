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
            QTRY_VERIFY2(m_window->take(step), qPrintable(step + " in " + m_window->read()));
    }
    void sees(const QString &text)
    {
        QTRY_VERIFY2_WITH_TIMEOUT(m_window->read().contains(text),
                                  qPrintable(text + " in " + m_window->read()), 5'000);
    }
    // What a line of the newest saved bill says of these keys.
    QString sent(const QStringList &keys)
    {
        const QJsonValue products = m_server.lastReceived("bills/save")["fields"].toObject()["products"];
        const QJsonObject line = QJsonDocument::fromJson(products.toString().toUtf8())[0].toObject();
        QJsonObject asked;
        for (const QString &key : keys)
            asked[key] = line.value(key);
        return QString::fromUtf8(QJsonDocument(asked).toJson(QJsonDocument::Compact));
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
        QTest::addColumn<QString>("line"); // in the editor
        QTest::addColumn<QString>("sent");
        QTest::newRow("no price") << QStringList{"type Jaggery", "press Return", "type 65", "press Return"}
                                  << "Jaggery|₹65.00|₹65.00|" << R"({"stock_id":29,"rate":65})";
        QTest::newRow("no stock id") << QStringList{"type Rose soap", "press Return", "click 1", "type 4", "press Return"}
                                     << "Rose soap|₹232.00|₹58.00|"
                                     << R"({"stock_id":null,"product_name":"Rose soap"})";
        QTest::newRow("a unit without an id") << QStringList{"scan 890100000070"} << "Ghee 1 l|₹640.00|₹640.00|"
                                              << R"({"unit_id":null,"stock_reduce_qty":1})";
        QTest::newRow("a batch without a price") << QStringList{"type Honey", "press Return"} << "Honey xx" << "{}";
        QTest::newRow("a serial number without an id") << QStringList{"type Mixer", "press Return"} << "Mixer xx" << "{}";
    }
    void areSold()
    {
        QFETCH(QStringList, steps);
        QFETCH(QString, line);
        QFETCH(QString, sent);
        take({"press F2"});
        sees("ITEMS(0)");
        sees("Jaggery"); // the picker has its products
        take(steps);
        sees(line);
        m_window->keepPicture();
        take({"press F9"});
        sees("NET TOTAL");
        QCOMPARE(this->sent(QJsonDocument::fromJson(sent.toUtf8()).object().keys()), sent);
    }
};

QUORVAN_TEST(BareGoodsTest)
#include "tst_bare_goods.moc"
