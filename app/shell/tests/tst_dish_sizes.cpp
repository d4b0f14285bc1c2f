#include "business/tests/till_settings.h"
#include "core/clock.h"
#include "server/api.h"
#include "shell/tests/walk.h"
#include "stock/stock_list.h"
#include <QJsonArray>
#include <QJsonDocument>

using namespace Qt::StringLiterals;

// Half a plate on one bill of the counter and a whole one on the next, and both come back.
class DishSizesTest : public Walk {
    Q_OBJECT

private Q_SLOTS:
    void init()
    {
        m_server.control("reset");
        openHome();
        business->setSelectedBusiness(2);
        QVERIFY(saveTillSettings({{PosSettings::AskForWalkIn, false}, {PosSettings::PrintBill, false}}));
    }

    void cleanup() { close(); }

    void aSizeIsSoldAndComesBack_data()
    {
        QTest::addColumn<QString>("size");
        QTest::addColumn<QString>("price");
        QTest::addColumn<int>("unitId");
        QTest::newRow("half") << "Half plate"
                              << "70.00" << 11;
        QTest::newRow("whole") << "Plate"
                               << "120.00" << 8;
    }
    void aSizeIsSoldAndComesBack()
    {
        QFETCH(QString, size);
        QFETCH(QString, price);
        take({"press F2"});
        sees("ITEMS(0)");
        QTRY_VERIFY_WITH_TIMEOUT(stock->complete(), 30'000);
        take({"type छोले चावल", "press Return"});
        sees("ITEMS(1)");
        take({"click HALF"});
        sees("₹ 120.00/-PLT");
        take({"click " + size});
        sees("छोले चावल|₹" + price);
        m_window->keepPicture();
        take({"press F9"});
        sees("NET TOTAL|₹" + price);
        const QJsonValue sent = m_server.lastReceived("bills/save")["fields"];
        const QJsonDocument products = QJsonDocument::fromJson(sent["products"].toString().toUtf8());
        QTEST(products[0]["unit_id"].toInt(), "unitId");

        goHome();
        take({"click More", "click Sale Return", "press Return"});
        sees("ANP-2 · Walk In Customer");
        take({"type ANP-2", "press Return"});
        sees("₹" + price + "|/ " + size);
        take({"click छोले चावल", "click Add Selected Items"});
        QTRY_VERIFY(isAtRest());
        sees("₹" + price + "|/ " + size);
        m_window->keepPicture();
        take({"press F9"});
        sees("NET TOTAL|₹" + price);
        const Reply reply = await(Api::request("Bill", HttpMethod::get, "bills/getbill/11"));
        QCOMPARE(reply.content()["data"]["bill"]["bill_items"][0]["unit_name"], size);
    }
};

QUORVAN_TEST(DishSizesTest)
#include "tst_dish_sizes.moc"
