#include "business/add_busines_provider.h"
#include "navigation/back_step.h"
#include "navigation/panel_navigation_provider.h"
#include "testing/sign_in.h"
#include "testing/staff_device.h"

using namespace Qt::StringLiterals;

class IntroTest : public QObject {
    Q_OBJECT

    StandInServer m_server;

private Q_SLOTS:
    void cleanup() { endSession(); }

    void onlyAnOwnerWithoutBusinessCannotStepBack_data()
    {
        QTest::addColumn<QString>("mobile");
        QTest::addColumn<bool>("isStaff");
        QTest::addColumn<bool>("leaves");
        QTest::newRow("new owner") << u"9000000001"_s << false << true;
        QTest::newRow("owner of a shop") << u"9876543210"_s << false << false;
        QTest::newRow("staff device") << u"9000000001"_s << true << false;
    }

    void onlyAnOwnerWithoutBusinessCannotStepBack()
    {
        QFETCH(QString, mobile);
        QFETCH(bool, isStaff);
        QVERIFY(signIn(mobile) && beginAgain(isStaff));
        QVERIFY(await(business->MyBusineesList()));
        panelNavProvider->push(u"InvoiceIntroScreen"_s);
        bool leaves = false;
        BackStep::onLeave([&] { leaves = true; });

        BackStep::go(panelNavProvider->top());
        QTEST(leaves, "leaves");
        QCOMPARE(panelNavProvider->canPop(), leaves);
    }
};

QUORVAN_TEST(IntroTest)
#include "tst_intro.moc"
