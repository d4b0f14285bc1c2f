#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "home/dashboard/dashboard_rows.h"
#include "navigation/responsive.h"
#include "testing/sign_in.h"
#include "testing/staff_device.h"
#include <QSignalSpy>

class DashboardRowsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::optional<DashboardRows> m_rows;

    int count(DashboardRows::Kind kind)
    {
        return int(std::ranges::count(m_rows->model()->rows(), kind, &DashboardRowData::kind));
    }

    void open()
    {
        await(permissionProvider->ensureModuleCatalogLoaded());
        QVERIFY(await(permissionProvider->getSinglepermission(PrefUtils::getdeviceId())));
        QVERIFY(await(business->MyBusineesList()));
        m_rows.emplace();
        await(business->refreshCurrentBusinessData());
    }

private Q_SLOTS:
    void init()
    {
        m_server.control("reset");
        QVERIFY(signIn());
        responsive->setProperty("width", 1280);
    }

    void cleanup()
    {
        m_rows.reset();
        endSession();
    }

    void aNarrowWindowShowsThreeBills()
    {
        open();
        QTRY_COMPARE(count(DashboardRows::Bill), 8);
        responsive->setProperty("width", 400);
        QTRY_COMPARE(count(DashboardRows::Bill), 3);
    }

    void staffSeeNoDuesAndBillsOnlyWithInvoices()
    {
        QVERIFY(beginAgain(true));
        grant(m_server, {{1, {10, 15}}});
        open();
        QTRY_COMPARE(count(DashboardRows::Bill), 8);
        QCOMPARE(count(DashboardRows::DuesHeading) + count(DashboardRows::Due), 0);

        grant(m_server, {{1, {15}}});
        QVERIFY(await(permissionProvider->getSinglepermission(PrefUtils::getdeviceId())));
        QCOMPARE(m_rows->model()->count(), 1);
    }

    void aReloadTellsOnlyWhatChanged()
    {
        open();
        QTRY_COMPARE(count(DashboardRows::Bill), 8);
        QTRY_COMPARE(count(DashboardRows::DuesState), 0);
        const QSignalSpy changed(m_rows->model(), &RowListModel::dataChanged);
        const QSignalSpy came(m_rows->model(), &RowListModel::rowsInserted);
        const QSignalSpy reset(m_rows->model(), &RowListModel::modelReset);

        m_server.control(
            "spoil",
            {{"path", "bills"}, {"at", QJsonArray{"data", "bills", 2, "total_amount"}}, {"value", "1"}});
        QVERIFY(await(billList->load()));
        QTRY_COMPARE(changed.size(), 1);
        QCOMPARE(changed[0][0], changed[0][1]);
        QCOMPARE(came.size() + reset.size(), 0);
    }
};

QUORVAN_TEST(DashboardRowsTest)
#include "tst_dashboard_rows.moc"
