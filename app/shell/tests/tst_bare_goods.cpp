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
            QVERIFY2(m_window->take(step), qPrintable(step + " in " + m_window->read()));
    }
    void sees(const QString &text)
    {
        QTRY_VERIFY2_WITH_TIMEOUT(m_window->read().contains(text),
                                  qPrintable(text + " in " + m_window->read()), 30'000);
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

    void areSoldAtTheirPrice_data()
    {
        QTest::addColumn<QStringList>("steps");
        QTest::addColumn<QString>("line"); // in the editor
        QTest::addColumn<QString>("sent"); // the beginning of its row
        QTest::newRow("no price") << QStringList{"type jagg", "press Return", "type 65", "press Return"} << "Jaggery|₹65.00|₹65|" << "{}";
        QTest::newRow("no stock id") << QStringList{"type rose", "press Return"} << "Rose soap|₹58.00|₹58|" << R"({"stock_id": null})";
        QTest::newRow("a unit without an id") << QStringList{"scan 890100000070"} << "Ghee 1 l|₹640.00|₹640|" << "{}";
        QTest::newRow("a batch without a price") << QStringList{"type honey", "press Return"} << "Honey" << "{}";
        QTest::newRow("a serial number without an id") << QStringList{"type mixer", "press Return"} << "Mixer" << "{}";
    }
    void areSoldAtTheirPrice()
    {
        QFETCH(QStringList, steps);
        QFETCH(QString, line);
        QFETCH(QString, sent);
        take({"press F2"});
        sees("ITEMS(0)");
        take(steps);
        QTest::qWait(500);
        qInfo() << m_window->read();
        m_window->keepPicture();
        sees(line);
        take({"press F9"});
        QTest::qWait(1500);
        qInfo() << m_window->read();
        qInfo() << m_server.lastReceived("bills/save");
    }
};

QUORVAN_TEST(BareGoodsTest)
#include "tst_bare_goods.moc"
