#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "server/session.h"
#include "shell/main_screen/bottom_bar_state.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class RootScreenTest : public QObject {
    Q_OBJECT

    StandInServer m_server;

    void nextAnswer(const QString &path, const char *flag, const QJsonValue &data)
    {
        const QJsonObject body{{QLatin1StringView(flag), true}, {u"data"_s, data}};
        m_server.control(u"fail"_s, {{u"path"_s, path}, {u"status"_s, 200}, {u"body"_s, body}});
    }

private Q_SLOTS:
    void choice_data()
    {
        QTest::addColumn<bool>("isStaff");
        QTest::addColumn<QList<int>>("granted");
        QTest::addColumn<int>("businessStatus");
        QTest::addColumn<QString>("moduleStatus");
        QTest::addColumn<RootScreen>("root");
        const auto row = [](const char *name, bool isStaff, QList<int> granted, RootScreen root,
                            int businessStatus = MybusinessDatum::Active,
                            const QString &moduleStatus = u"1"_s) {
            QTest::newRow(name) << isStaff << granted << businessStatus << moduleStatus << root;
        };
        row("owner", false, {5}, RootScreen::dashboard);
        row("owner, module off", false, {}, RootScreen::dashboard, MybusinessDatum::Active, u"0"_s);
        row("tables", true, {5}, RootScreen::tables);
        row("kitchen", true, {6}, RootScreen::kitchen);
        row("one screen without a root of its own", true, {8}, RootScreen::dashboard);
        row("tables and kitchen", true, {5, 6}, RootScreen::dashboard);
        row("tables and bills", true, {5, 10}, RootScreen::dashboard);
        row("tables and what lies behind \"more\"", true, {5, 33}, RootScreen::dashboard);
        row("tables and sale invoices", true, {5, 16}, RootScreen::dashboard);
        row("tables and what has no entry", true, {5, 99}, RootScreen::tables);
        row("nothing of the module", true, {}, RootScreen::dashboard);
        row("tables, under review", true, {5}, RootScreen::dashboard, MybusinessDatum::UnderReview);
        row("module off", true, {5}, RootScreen::noAuthorized, MybusinessDatum::Active, u"0"_s);
        row("module off, under review", true, {5}, RootScreen::noAuthorized, MybusinessDatum::UnderReview,
            u"0"_s);
    }

    void choice()
    {
        QFETCH(bool, isStaff);
        QFETCH(QList<int>, granted);
        QFETCH(int, businessStatus);
        QFETCH(QString, moduleStatus);
        QVERIFY(Session::begin(
            {.token = u"t"_s, .userId = u"7"_s, .deviceId = u"3"_s, .isLinkedDevice = isStaff}));
        QCOMPARE(resolveRoot(), RootScreen::dashboard); // nothing is known yet

        nextAnswer(u"bussiness/my_bussinesses"_s, "success",
                   QJsonArray{QJsonObject{{u"business_id"_s, 12}, {u"status"_s, businessStatus}}});
        QVERIFY(await(business->MyBusineesList()));
        nextAnswer(u"setting/modules-with-submodules/1"_s, "status", QJsonArray{QJsonObject{{u"id"_s, 1}}});
        await(permissionProvider->ensureModuleCatalogLoaded());

        QJsonObject subModules;
        for (const int id : granted)
            subModules[QString::number(id)] = QJsonObject{{u"allow"_s, true}};
        const QJsonObject module{
            {u"module_id"_s, 1}, {u"status"_s, moduleStatus}, {u"permission"_s, subModules}};
        const QJsonObject rights{{u"business_id"_s, 12}, {u"module"_s, QJsonArray{module}}};
        nextAnswer(u"permission/3"_s, "success", QJsonObject{{u"permission"_s, QJsonArray{rights}}});
        QVERIFY(await(permissionProvider->getSinglepermission(u"3"_s)));
        QTEST(resolveRoot(), "root");
    }

    void masterWidth_data()
    {
        QTest::addColumn<double>("window");
        QTest::addColumn<double>("chosen");
        QTest::addColumn<double>("fixedDetail");
        QTest::addColumn<double>("width");
        QTest::newRow("nothing fixed") << 1280.0 << 0.0 << 0.0 << 460.8;
        QTest::newRow("fixed detail, as far as there is room") << 1280.0 << 0.0 << 380.0 << 880.0;
        QTest::newRow("chosen goes first") << 1280.0 << 500.0 << 380.0 << 500.0;
        QTest::newRow("too narrow") << 1280.0 << 100.0 << 0.0 << 310.0;
        QTest::newRow("too wide") << 1280.0 << 1200.0 << 0.0 << 880.0;
        QTest::newRow("small window") << 600.0 << 500.0 << 0.0 << 310.0;
        QTest::newRow("room for both") << 710.0 << 0.0 << 0.0 << 310.0;
    }

    void masterWidth()
    {
        QFETCH(double, window);
        QFETCH(double, chosen);
        QFETCH(double, fixedDetail);
        QTEST(BottomBarState::masterWidth(window, chosen, fixedDetail), "width");
    }
};

QUORVAN_TEST(RootScreenTest)
#include "tst_root_screen.moc"
