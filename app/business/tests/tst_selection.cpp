#include "account/auth_provider.h"
#include "business/add_busines_provider.h"
#include "business/home_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/pages/pages.h"
#include "core/screen_engine.h"
#include "core/storage/pref_utils.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"
#include "testing/sign_in.h"
#include "testing/staff_device.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QQmlComponent>

using namespace Qt::StringLiterals;
using FetchState = AddBusinesProvider::BusinessFetchState;

// A part like any other: the names of the products.
class Products : public BusinessPart {
public:
    QStringList names;

    void clear() override { names.clear(); }
    QCoro::Task<void> reload(int business) override { co_await load(business); }

    QCoro::Task<bool> load(int business)
    {
        const Reply reply = co_await request(
            u"Products"_s, HttpMethod::get, u"product/stock/list"_s,
            {{u"shop_id"_s, business}, {u"page"_s, 1}, {u"limit"_s, 1000}, {u"pos_type"_s, 1}});
        if (!reply.succeeded()) co_return false;
        names.clear();
        const QJsonArray rows = reply.body()[u"data"][u"data"].toArray();
        for (const QJsonValue &row : rows)
            names += row[u"product_name"].toString();
        co_return true;
    }
};

class SelectionTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    static constexpr int shop = 1, restaurant = 2, underReview = 3; // of the start data

    void setStatus(int business, MybusinessDatum::Status status)
    {
        m_server.control(u"business_status"_s, {{u"business_id"_s, business}, {u"status"_s, status}});
    }

private Q_SLOTS:
    void init()
    {
        endSession();
        m_server.control(u"reset"_s);
        QVERIFY(signIn());
    }

    void theFirstActiveOneIsSelected_data()
    {
        QTest::addColumn<QList<int>>("statuses");
        QTest::addColumn<QString>("last");
        QTest::addColumn<int>("selected");
        QTest::newRow("all active") << QList{1, 1, 1} << QString() << shop;
        QTest::newRow("first suspended") << QList{3, 1, 1} << QString() << restaurant;
        QTest::newRow("none active") << QList{3, 2, 2} << QString() << shop;
        QTest::newRow("last time's") << QList{1, 1, 2} << u"2"_s << restaurant;
        QTest::newRow("last time's, suspended since") << QList{1, 3, 1} << u"2"_s << restaurant;
        QTest::newRow("last time's is gone") << QList{1, 1, 2} << u"77"_s << shop;
    }

    void theFirstActiveOneIsSelected()
    {
        QFETCH(QList<int>, statuses);
        QFETCH(QString, last);
        for (int i = 0; i < 3; ++i)
            setStatus(i + 1, MybusinessDatum::Status(statuses[i]));
        PrefUtils::setLastSelectedBusinessId(last);

        QVERIFY(await(business->MyBusineesList()));
        QTEST(business->id(), "selected");
        QCOMPARE(business->selectedBusiness().status, statuses[business->id() - 1]);
        QCOMPARE(PrefUtils::getLastSelectedBusinessId(), QString::number(business->id()));
        QCOMPARE(business->businessList()->count(), 3);
        QCOMPARE(business->businessFetchState(), FetchState::Loaded);
    }

    void theLastSelectedIsRemembered()
    {
        await(business->MyBusineesList());
        business->setSelectedBusiness(restaurant);
        appContainer.clear(); // the program starts again
        QCOMPARE(business->id(), 0);
        QVERIFY(await(business->MyBusineesList()));
        QCOMPARE(business->id(), restaurant);
    }

    void newsOfTheSelectedOneKeepItsParts()
    {
        Products products;
        await(business->MyBusineesList());
        await(business->refreshCurrentBusinessData());
        const QStringList before = products.names;
        QVERIFY(!before.isEmpty());

        setStatus(shop, MybusinessDatum::Suspended);
        QVERIFY(await(business->MyBusineesList()));
        QCOMPARE(business->selectedBusiness().status, int(MybusinessDatum::Suspended));
        QCOMPARE(products.names, before);

        // Neither does a failure take anything away.
        m_server.control(u"fail"_s, {{u"path"_s, u"*"_s}, {u"status"_s, 500}, {u"times"_s, 2}});
        QVERIFY(!await(business->MyBusineesList()));
        await(business->refreshCurrentBusinessData());
        QCOMPARE(business->businessFetchState(), FetchState::Failed);
        QCOMPARE(business->id(), shop);
        QCOMPARE(products.names, before);
    }

    void anOddRecordTakesNobodyToAnotherShop()
    {
        await(business->MyBusineesList());
        m_server.control(u"spoil"_s, {{u"path"_s, u"bussiness/my_bussinesses"_s},
                                      {u"at"_s, QJsonArray{u"data"_s, 0, u"business_id"_s}},
                                      {u"value"_s, u"one"_s}});
        QVERIFY(await(business->MyBusineesList()));
        QCOMPARE(business->businessList()->count(), 2);
        QCOMPARE(business->id(), shop);
    }

    void anotherBusinessStartsEmpty()
    {
        Products products;
        await(business->MyBusineesList());
        await(business->refreshCurrentBusinessData());
        const QStringList ofShop = products.names;

        business->setSelectedBusiness(restaurant);
        QVERIFY(products.names.isEmpty());
        await(business->refreshCurrentBusinessData());
        QVERIFY(!products.names.isEmpty());
        QVERIFY(products.names != ofShop);
    }

    void aSlowAnswerForTheOldBusinessIsDropped()
    {
        Products products;
        await(business->MyBusineesList());
        m_server.control(u"delay"_s, {{u"path"_s, u"product/stock/list"_s}, {u"ms"_s, 300}});
        auto slow = products.load(shop);
        business->setSelectedBusiness(restaurant);
        QVERIFY(!await(std::move(slow)));
        await(business->refreshCurrentBusinessData()); // just as slow: the first answer has come by now
        const QStringList names = products.names;
        products.clear();
        await(products.load(restaurant));
        QCOMPARE(names, products.names);
    }

    void nothingIsLeftAfterTheSession()
    {
        Products products;
        await(business->MyBusineesList());
        await(business->refreshCurrentBusinessData());
        await(permissionProvider->ensureModuleCatalogLoaded());
        QVERIFY(!products.names.isEmpty());
        QVERIFY(business->posTabs()->count() > 0);

        QVERIFY(await(authProvider->logout()));
        QVERIFY(products.names.isEmpty());
        QCOMPARE(business->posTabs()->count(), 0);
        QCOMPARE(business->businessList()->count(), 0);
        QCOMPARE(business->selectedBusiness(), MybusinessDatum());
        QCOMPARE(business->businessFetchState(), FetchState::Initial);
        QVERIFY(permissionProvider->moduleCatalog().isEmpty());
        QVERIFY(PrefUtils::getLastSelectedBusinessId().isNull());
    }

    void whoHasNoBusinessIsIntroduced()
    {
        Pages::add(u"InvoiceIntroScreen"_s, QUrl(u"qrc:/Intro"_s));
        endSession();
        QVERIFY(signIn(u"9000000001"_s)); // a new account
        QVERIFY(await(business->MyBusineesList()));
        QCOMPARE(business->businessFetchState(), FetchState::Empty);
        QVERIFY(!panelNavProvider->canGoBack());
        QVERIFY(await(business->MyBusineesList(true)));
        QVERIFY(panelNavProvider->canGoBack());
    }

    void staffGoesOnWhereItHasRights()
    {
        await(business->MyBusineesList());
        business->setSelectedBusiness(shop);
        await(permissionProvider->ensureModuleCatalogLoaded());
        const auto grant = [this](int to) {
            const QJsonObject subModules{{u"8"_s, QJsonObject{{u"allow"_s, true}}},
                                         {u"15"_s, QJsonObject{{u"allow"_s, to == shop}}}};
            const QJsonObject module{
                {u"module_id"_s, 1}, {u"status"_s, u"1"_s}, {u"permission"_s, subModules}};
            const QJsonObject entry{{u"business_id"_s, to}, {u"module"_s, QJsonArray{module}}};
            const QJsonObject data{{u"permission"_s, QJsonArray{entry}}};
            m_server.control(u"fail"_s, {{u"path"_s, u"permission/*"_s},
                                         {u"status"_s, 200},
                                         {u"times"_s, 1},
                                         {u"body"_s, QJsonObject{{u"success"_s, true}, {u"data"_s, data}}}});
            QVERIFY(await(permissionProvider->getSinglepermission(PrefUtils::getdeviceId())));
        };

        QQmlEngine engine;
        prepareEngine(&engine);
        QQmlComponent component(&engine);
        component.setData(R"(
            import QtQml
            import Quorvan.Business
            QtObject {
                property bool mayCollect: PermissionProvider.hasSubPermission(Business.selectedBusiness,
                                                                              PermissionProvider.Ledger)
            })",
                          {});
        const std::unique_ptr<QObject> screen(component.create());
        QVERIFY2(screen, qPrintable(component.errorString()));

        grant(restaurant);
        QCOMPARE(business->id(), shop); // the owner needs no grant
        QVERIFY(screen->property("mayCollect").toBool());

        PrefUtils::setType();
        grant(shop);
        QCOMPARE(business->id(), shop);
        QCOMPARE(business->posTabs()->count(), 2);
        QCOMPARE(resolvePosEntryScreen(business->selectedBusiness()).page, u"NewInvoiceDashboard"_s);
        business->posTabs()->setCurrentIndex(1);
        QVERIFY(screen->property("mayCollect").toBool());

        grant(restaurant);
        QCOMPARE(business->id(), shop); // until the user knows
        QVERIFY(screen->property("mayCollect").toBool());
        openDialogs->closeSheets();
        QTRY_COMPARE(business->id(), restaurant);
        QVERIFY(!screen->property("mayCollect").toBool());
        QCOMPARE(business->posTabs()->count(), 1);
        QCOMPARE(business->posTabs()->currentIndex(), 0);
        QCOMPARE(resolvePosEntryScreen(business->selectedBusiness()).page, u"InvoiceProductList"_s);

        appContainer.clear(); // the program starts again
        PrefUtils::setLastSelectedBusinessId(QString::number(shop));
        permissionProvider->loadCachedDevicePermissionOnly();
        QVERIFY(await(business->MyBusineesList()));
        openDialogs->closeSheets();
        QTRY_COMPARE(business->id(), restaurant);
    }

    void theTabInSightStaysWhileOthersComeAndGo()
    {
        await(business->MyBusineesList());
        business->setSelectedBusiness(shop);
        await(permissionProvider->ensureModuleCatalogLoaded());
        PosTabs *tabs = business->posTabs();
        const auto current = [tabs] { return tabs->rows().value(tabs->currentIndex()).subModuleId; };
        const auto lock = [](int subModule) {
            const QJsonObject gate{{QString::number(subModule), false}};
            permissionProvider->takePosGate({{QString::number(shop), gate}});
        };
        lock(PermissionProvider::Invoices);
        QCOMPARE(current(), int(PermissionProvider::Ledger));
        lock(PermissionProvider::Stock);
        QCOMPARE(tabs->count(), 2);
        QCOMPARE(current(), int(PermissionProvider::Ledger));

        lock(PermissionProvider::Ledger);
        QCOMPARE(current(), int(PermissionProvider::Invoices));
        lock(PermissionProvider::Stock);
        QCOMPARE(current(), int(PermissionProvider::Invoices));
    }

    void rightsInANewShopBringItsRecord()
    {
        PrefUtils::setType();
        const QJsonArray shopAlone{QJsonObject{{u"business_id"_s, shop}, {u"status"_s, 1}}};
        m_server.control(u"fail"_s, {{u"path"_s, u"bussiness/my_bussinesses"_s},
                                     {u"status"_s, 200},
                                     {u"body"_s, QJsonObject{{u"success"_s, true}, {u"data"_s, shopAlone}}}});
        QVERIFY(await(business->MyBusineesList()));
        QCOMPARE(business->id(), shop);
        grant(m_server, {{restaurant, {PermissionProvider::Stock}}});
        QVERIFY(await(permissionProvider->getSinglepermission(PrefUtils::getdeviceId())));
        QTRY_COMPARE(business->id(), restaurant);
        QCOMPARE(openDialogs->sheets()->rowCount(), 0); // nothing was lost
    }

    void theFirstShopComesWithItsData_data()
    {
        QTest::addColumn<bool>("isTold");
        QTest::newRow("told at once") << true;
        QTest::newRow("granted while the connection was lost") << false;
    }

    void theFirstShopComesWithItsData()
    {
        QFETCH(bool, isTold);
        PrefUtils::setType();
        Products products;
        const QJsonObject noneYet{{u"success"_s, true}, {u"data"_s, QJsonArray()}};
        m_server.control(
            u"fail"_s,
            {{u"path"_s, u"bussiness/my_bussinesses"_s}, {u"status"_s, 200}, {u"body"_s, noneYet}});
        QVERIFY(await(business->MyBusineesList()));
        QCOMPARE(business->id(), 0);

        grant(m_server, {{shop, {PermissionProvider::Stock}}});
        const QString device = PrefUtils::getdeviceId();
        if (isTold) {
            liveChannel->initializeSocket();
            QTRY_VERIFY(liveChannel->isConnected());
            m_server.control(u"emit"_s, {{u"event"_s, u"permission_update"_s},
                                         {u"payload"_s, QJsonObject{{u"device_id"_s, device}}}});
        } else {
            QVERIFY(await(permissionProvider->getSinglepermission(device)));
        }
        QTRY_VERIFY(!products.names.isEmpty());
        QCOMPARE(business->id(), shop);
    }

    void taxRatesLoad()
    {
        QVERIFY(await(taxRates->getGst_slabs()));
        const QList<GstSlab> slabs = taxRates->gstSlabs()->rows();
        QVERIFY(std::ranges::any_of(
            slabs, [](const GstSlab &slab) { return slab.gstPercent == 18 && slab.totalPercent == 18; }));
        for (const QString &tax : {u"cess_percent"_s, u"total_percent"_s})
            m_server.control(u"spoil"_s, {{u"path"_s, u"common/gst_slabs"_s},
                                          {u"at"_s, QJsonArray{u"results"_s, 2, tax}},
                                          {u"value"_s, QJsonValue::Null}});
        QVERIFY(await(taxRates->getGst_slabs()));
        QCOMPARE(taxRates->gstSlabs()->rows(), slabs);

        m_server.control(u"fail"_s,
                         {{u"path"_s, u"common/gst_slabs"_s}, {u"status"_s, 500}, {u"times"_s, 1}});
        QVERIFY(!await(taxRates->getGst_slabs()));
        QCOMPARE(taxRates->gstSlabs()->rows(), slabs);
        QCOMPARE(taxRates->gstSlabs()->state(), ListLoader::State::Failed);
    }
};

QUORVAN_TEST(SelectionTest)
#include "tst_selection.moc"
