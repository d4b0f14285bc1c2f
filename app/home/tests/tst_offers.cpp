#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "home/home_state.h"
#include "home/offered_entries.h"
#include "testing/sign_in.h"
#include "testing/staff_device.h"

// From rights to what is offered.
class OffersTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    static constexpr int shop = 1, restaurant = 2, underReview = 3; // of the start data
    enum Device { Owner, Staff, OwnerWithoutCatalogue, StaffWithoutRights };

    static QString labels(const QVariantList &entries)
    {
        QStringList found;
        for (const QVariant &entry : entries)
            if (entry.isValid()) found += entry.value<PosEntry>().label;
        return found.join(' ');
    }

private Q_SLOTS:
    void cleanup() { endSession(); }

    void offers_data()
    {
        QTest::addColumn<int>("device");
        QTest::addColumn<int>("selected");
        QTest::addColumn<QList<int>>("granted");
        QTest::addColumn<HomeState::Body>("body");
        QTest::addColumn<QString>("actions");
        QTest::addColumn<QString>("menu"); // each section with the number of its entries
        const auto row = [](const char *name, Device device, int selected, QList<int> granted,
                            const QString &actions, const QString &menu,
                            HomeState::Body body = HomeState::Content) {
            QTest::newRow(name) << int(device) << selected << granted << body << actions << menu;
        };
        const QString ofShop = "business:1 billmaster:6 sell:2 purchase:1 reports:3 settings:4";
        row("owner of a shop", Owner, shop, {}, "newinvoice stockin ledger more", ofShop);
        row("owner of a restaurant", Owner, restaurant, {},
            "newinvoice stockin ledger Settle Tables Kitchen more",
            "business:1 billmaster:7 sell:2 purchase:1 reports:3 settings:4");
        row("under review", Owner, underReview, {}, "newinvoice stockin ledger more", ofShop,
            HomeState::UnderReview);
        row("cashier", Staff, shop, {8, 10, 12, 16, 17}, "newinvoice stockin more", "billmaster:1 sell:2");
        row("sale invoices alone", Staff, shop, {16}, "more", "sell:1");
        row("the ledger is no reason for more", Staff, shop, {15}, "ledger", "billmaster:1");
        row("waiter", Staff, restaurant, {5, 6}, "Tables Kitchen", "");
        row("tables in a shop without any", Staff, shop, {5, 34}, "", "", HomeState::NothingGranted);
        row("no catalogue", OwnerWithoutCatalogue, shop, {}, "", "", HomeState::NoRights);
        row("rights unknown", StaffWithoutRights, shop, {10}, "", "", HomeState::NoRights);
        row("no business", Owner, 0, {}, "", "", HomeState::NoBusiness);
    }

    void offers()
    {
        QFETCH(int, device);
        QFETCH(int, selected);
        QFETCH(QList<int>, granted);
        QVERIFY(signIn());
        QVERIFY(beginAgain(device == Staff || device == StaffWithoutRights));
        const HomeState home; // both follow what arrives later
        const OfferedEntries offered;

        grant(m_server, {{selected, granted}});
        if (selected) QVERIFY(await(business->MyBusineesList()));
        business->setSelectedBusiness(selected);
        if (device != OwnerWithoutCatalogue) await(permissionProvider->ensureModuleCatalogLoaded());
        if (device == Staff)
            QVERIFY(await(permissionProvider->getSinglepermission(PrefUtils::getdeviceId())));

        QTEST(home.body(), "body");
        QCOMPARE(home.isOnlyWayOut(),
                 home.body() != HomeState::Content || !labels(offered.quickActions()).contains("more"));
        QTEST(labels(QVariantList{offered.invoiceCard()} + offered.quickActions()), "actions");
        QStringList sections;
        for (const QVariant &section : offered.sections())
            sections += section.toMap()["title"].toString() + ':' +
                        QString::number(section.toMap()["entries"].toList().size());
        QTEST(sections.join(' '), "menu");
    }
};

QUORVAN_TEST(OffersTest)
#include "tst_offers.moc"
