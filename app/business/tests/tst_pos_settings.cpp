#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "business/tests/fresh_shop.h"
#include "business/tests/till_settings.h"
#include "core/clock.h"
#include "dialogs/messages.h"
#include "server/session.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class PosSettingsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    static constexpr int shop = 1, restaurant = 2; // of the start data

    static PosSettings *settings() { return tillSettings->posSettings(); }

private Q_SLOTS:
    void init() { QVERIFY(openFreshShop(m_server, shop)); }

    void onlyTheNumberOneIsOn_data()
    {
        QTest::addColumn<QJsonObject>("setting");
        QTest::addColumn<bool>("isOn");
        const QJsonValue absent(QJsonValue::Undefined);
        const auto row = [](const char *name, const QJsonValue &status, const QJsonValue &otherwise,
                            bool isOn) {
            QTest::newRow(name) << QJsonObject{{u"permission_id"_s, 3},
                                               {u"status"_s, status},
                                               {u"default_status"_s, otherwise}}
                                << isOn;
        };
        row("on", 1, 2, true);
        row("off", 2, 1, false);
        row("null, on by default", QJsonValue::Null, 1, true);
        row("null, off by default", QJsonValue::Null, 2, false);
        row("absent, on by default", absent, 1, true);
        row("an empty text, on by default", u""_s, 1, true);
        row("neither", absent, absent, false);
        row("a text", u"1"_s, 1, false);
        row("true", true, 1, false);
    }

    void onlyTheNumberOneIsOn()
    {
        QFETCH(QJsonObject, setting);
        QTEST(PosSettingDatum::fromJson(setting)->isPermissionOn(), "isOn");
    }

    void countsAsItsDefaultUntilItIsKnown()
    {
        QVERIFY(settings()->isOn(PosSettings::PrintKot));
        QVERIFY(!settings()->isOn(PosSettings::ShowGst));
        QVERIFY(saveTillSettings({{PosSettings::PrintKot, false}, {PosSettings::ShowGst, true}}));
        QVERIFY(!settings()->isOn(PosSettings::PrintKot));
        QVERIFY(settings()->isOn(PosSettings::ShowGst));
    }

    void theCallerSaysWhatCountsForAnUnknownNumber()
    {
        QVERIFY(settings()->isPermissionIdOn(PosSettings::PrintBill));
        QVERIFY(!settings()->isPermissionIdOn(PosSettings::PrintBill, false));
        QVERIFY(await(settings()->getpossetting()));
        QVERIFY(!settings()->isPermissionIdOn(PosSettings::PrintBill));
        QVERIFY(settings()->isPermissionIdOn(99));
        QVERIFY(!settings()->isPermissionIdOn(99, false));
    }

    void savesAll()
    {
        QVERIFY(saveTillSettings({{PosSettings::PrintBill, true}, {PosSettings::PrintKot, false}}));
        QVERIFY(settings()->isOn(PosSettings::PrintBill));

        settings()->clear();
        QVERIFY(await(settings()->getpossetting()));
        QVERIFY(settings()->isOn(PosSettings::PrintBill));
        QVERIFY(!settings()->isOn(PosSettings::PrintKot));
    }

    void aRefusalChangesNothing()
    {
        m_server.control(u"fail"_s, {{u"path"_s, u"pos_settings/bulk"_s},
                                     {u"status"_s, 200},
                                     {u"times"_s, 1},
                                     {u"body"_s, QJsonObject{{u"success"_s, false}}}});
        QVERIFY(!saveTillSettings({{PosSettings::PrintBill, true}}));
        QCOMPARE(messages->snackBar().text, u"Failed to update settings"_s);
        QVERIFY(!settings()->isOn(PosSettings::PrintBill));
    }

    void aSilentServerIsWaitedForFiveSecondsUnlessItsWordIsNeeded()
    {
        const auto hold = [this](int ms) {
            m_server.control(u"delay"_s, {{u"path"_s, u"pos_settings"_s}, {u"ms"_s, ms}});
        };
        for (const bool areKnown : {false, true}) {
            hold(60'000);
            auto asked = settings()->getpossetting();
            auto needed = settings()->load();
            Clock::stopAt(Clock::now() + 5000);
            QCoreApplication::processEvents();
            QVERIFY(asked.isReady() && !await(asked) && !needed.isReady());
            QCOMPARE(settings()->count() > 0, areKnown);
            hold(0);
            QVERIFY(await(needed));
        }
        Clock::run();
    }

    void anotherBusinessStartsWithTheDefaults()
    {
        QVERIFY(saveTillSettings({{PosSettings::PrintKot, false}}));
        const QList<PosSettingDatum> ofShop = settings()->rows();

        m_server.control(u"delay"_s, {{u"path"_s, u"pos_settings"_s}, {u"ms"_s, 300}});
        auto late = settings()->getpossetting();
        auto lateSave = settings()->pos_settingsupdate(shop, ofShop);
        business->setSelectedBusiness(restaurant);
        QVERIFY(settings()->isOn(PosSettings::PrintKot));
        QVERIFY(!await(late));
        QVERIFY(await(lateSave));
        QCOMPARE(settings()->count(), 0);
    }
};

QUORVAN_TEST(PosSettingsTest)
#include "tst_pos_settings.moc"
