#include "business/tests/fresh_shop.h"
#include "home/dashboard/pos_dashboard.h"
#include "payments/payments.h"

class PosDashboardTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    static inline const QString path = QStringLiteral("bussiness/billing_analytics/1");

private Q_SLOTS:
    void init() { QVERIFY(openFreshShop(m_server, 1)); }

    void itFollowsPaymentsAndTheBusiness()
    {
        QVERIFY(await(posDashboard->getposdashboard()));
        const Reply sent = await(Api::request("figures", HttpMethod::get, path));
        QCOMPARE(posDashboard->data().toJson(), sent.body()[u"data"].toObject());
        QCOMPARE(posDashboard->data().totalBorrow, 2000);

        QVERIFY(await(payments->paymentadd(
            {.partyId = 1, .paymentMode = 1, .paymentDate = "2025-03-07", .shares = {{2, 250.5, 2000}}})));
        QTRY_COMPARE(posDashboard->data().totalBorrow, 1749.5);

        business->setSelectedBusiness(2);
        QVERIFY(!posDashboard->data().totalBorrow);
        await(business->refreshCurrentBusinessData());
        QCOMPARE(posDashboard->data().totalBorrow, 0);
    }

    void aCountIsCut()
    {
        const std::pair<QJsonValue, std::optional<int>> cases[] = {
            {12.7, 12}, {"12.7", 12}, {-3.7, -3}, {"NaN", {}}, {"abc", {}}, {true, {}}, {1e12, {}}};
        for (const auto &[sent, read] : cases)
            QCOMPARE(PosDashboardData::fromJson({{"total_products", sent}})->totalProducts, read);
    }
};

QUORVAN_TEST(PosDashboardTest)
#include "tst_pos_dashboard.moc"
