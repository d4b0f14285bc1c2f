/*
 * Tests what parts and lists do when requests, refreshes and changes of business overtake one
 * another. A small Part notes its calls, and lists of till settings show the same rules with real
 * loading. Each test starts from a new session on the server's start data and counts on the shop
 * being selected once the businesses have come.
 */
#include "business/add_busines_provider.h"
#include "business/business_list.h"
#include "business/settings/pos_settings.h"
#include "server/api_end_points.h"
#include "server/session.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// Notes each business that it is reloaded for, and runs a test's own code in the middle of clear()
// and reload().
class Part final : public BusinessPart {
public:
    QList<int> reloads;
    // Does nothing rather than being empty, for calling an empty std::function throws.
    std::function<void()> whenCalled = [] {};

    void clear() override { whenCalled(); }
    QCoro::Task<void> reload(int business) override
    {
        reloads += business;
        whenCalled();
        co_return;
    }
    QCoro::Task<Reply> ask(const QString &label = u"Slabs"_s)
    {
        return request(label, HttpMethod::get, u"common/gst_slabs"_s);
    }
};

using Settings = BusinessList<PosSettingDatum, &PosSettingDatum::permissionId>;

static ListSource settingsOf(int business)
{
    return {.label = u"Settings"_s, .path = ApiEndPoints::possetting(business), .flag = "success"};
}

class BusinessPartTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    static constexpr int shop = 1, restaurant = 2; // of the start data

private Q_SLOTS:
    void init()
    {
        endSession();
        m_server.control(u"reset"_s);
        QVERIFY(signIn());
        QVERIFY(await(business->MyBusineesList()));
    }

    void anOlderAnswerIsDropped()
    {
        Part part;
        auto older = part.ask();
        auto ofAnotherKind = part.ask(u"Other"_s);
        // The same label as the first request, which is therefore overtaken and dropped; "Other"
        // has a label of its own and is still answered.
        QVERIFY(await(part.ask()).succeeded());
        QCOMPARE(await(std::move(older)).outcome(), Reply::Dropped);
        QVERIFY(await(std::move(ofAnotherKind)).succeeded());
    }

    void aPartThatGoesDropsOnlyItsOwnAnswers()
    {
        Part staying;
        auto going = std::make_unique<Part>();
        auto wanted = staying.ask();
        auto unwanted = going->ask();
        // Both parts asked under the same label, so it must be the part, not the label, that
        // decides whose answer is dropped.
        going.reset();
        QCOMPARE(await(std::move(unwanted)).outcome(), Reply::Dropped);
        QVERIFY(await(std::move(wanted)).succeeded());
    }

    void partsMayComeAndGoWhileAllAreCalled_data()
    {
        QTest::addColumn<bool>("reloads");
        QTest::newRow("cleared") << false;
        QTest::newRow("reloaded") << true;
    }

    void partsMayComeAndGoWhileAllAreCalled()
    {
        QFETCH(bool, reloads);
        Part first;
        auto going = std::make_unique<Part>();
        Part last;
        std::unique_ptr<Part[]> made;
        int lastCalled = 0;
        // Runs while the parts are being called: a hundred join and one goes. The round must
        // survive both and still reach the last part, exactly once.
        first.whenCalled = [&] {
            made = std::make_unique<Part[]>(100);
            going.reset();
        };
        last.whenCalled = [&] { ++lastCalled; };

        if (reloads)
            await(business->refreshCurrentBusinessData());
        else
            business->setSelectedBusiness(restaurant);
        QCoreApplication::processEvents();
        QCOMPARE(lastCalled, 1);
        // Parts made during a reload get one of their own, perhaps later, hence the wait. Those
        // made during a mere clearing get none.
        QTRY_COMPARE(made[99].reloads, reloads ? QList{shop} : QList<int>());
    }

    void aPartMadeAfterTheRefreshIsLoadedOnce()
    {
        await(business->refreshCurrentBusinessData());
        Part late;
        QTRY_COMPARE(late.reloads, QList{shop});

        Part overtaken; // by another business, before its turn
        // The new part is still waiting for its first reload, which would have been for the shop.
        // Only the restaurant may turn up in its notes.
        business->setSelectedBusiness(restaurant);
        QCoreApplication::processEvents();
        await(business->refreshCurrentBusinessData());
        QCOMPARE(overtaken.reloads, QList{restaurant});

        Settings list(settingsOf), askedAtOnce(settingsOf), waiting(settingsOf, Settings::WhenAsked);
        QVERIFY(await(askedAtOnce.load()));
        QTRY_COMPARE(list.state(), ListLoader::State::Loaded);
        // One request by the list that loads by itself and one by load(). The list that was asked
        // at once does not ask again when its turn comes, and the one made with WhenAsked stays
        // silent.
        QCOMPARE(m_server.requests(u"pos_settings"_s), 2);
        QCOMPARE(waiting.state(), ListLoader::State::NotLoaded);
    }

    void aListFollowsTheBusiness()
    {
        Settings list(settingsOf);
        await(business->refreshCurrentBusinessData());
        QVERIFY(list.count() > 0);

        // Ten minutes, far longer than the test may take: the load can only end in time because
        // the change of business ends it.
        m_server.control(u"delay"_s, {{u"path"_s, u"pos_settings"_s}, {u"ms"_s, 600'000}});
        auto slow = list.load();
        business->setSelectedBusiness(restaurant);
        QVERIFY(!await(std::move(slow))); // at once
        QCOMPARE(list.count(), 0);
        QCOMPARE(list.state(), ListLoader::State::NotLoaded);

        endSession();
        list.refresh();
        QCOMPARE(list.state(), ListLoader::State::NotLoaded); // no business, no request
    }
};

QUORVAN_TEST(BusinessPartTest)
#include "tst_business_part.moc"
