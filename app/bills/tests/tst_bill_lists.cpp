#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "business/pos_updates.h"
#include "business/tests/fresh_shop.h"
#include "business/tests/save_bill.h"
#include "core/storage/pref_utils.h"
#include "server/live/chat_user_list_provider.h"
#include "server/urls.h"
#include "testing/stand_in_server.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;

// The start data holds bills 1 to 8 for the shop and 9 for the restaurant, so the first bill a
// test adds gets id 10.
class BillListsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    static constexpr int shop = 1, restaurant = 2, walkIn = 0, imran = 2; // of the start data

    static QList<int> ids(const QList<InvoiceBill> &bills)
    {
        QList<int> found;
        for (const InvoiceBill &bill : bills)
            found += bill.id;
        return found;
    }

    // Posts the sale straight to the server, with no party. The lists aren't told of it, so each
    // test decides what leads them to read it.
    static bool sellToWalkIn()
    {
        const FormData form{{"bussiness_id", shop},
                            {"bill_type", "1"},
                            {"invoice_date", QDate::currentDate().toString(Qt::ISODate)},
                            {"products", R"([{"stock_id": 9999, "quantity": "1", "rate": 10}])"}};
        return await(Api::formdatarequest("save", HttpMethod::post, "bills/save", form)).succeeded();
    }

private Q_SLOTS:
    void init()
    {
        QVERIFY(openFreshShop(m_server, shop));
        QVERIFY(await(billList->getgetbilllist()));
    }

    void holdsAllTypesOfTheSelectedBusiness()
    {
        QCOMPARE(ids(billList->rows()), (QList{8, 7, 6, 5, 4, 3, 2, 1}));
        QCOMPARE(billList->find(5)->billType, BillType::SaleReturn);
        QVERIFY(billList->find(4)->returnStatus && !billList->find(3)->returnStatus);
        const RowListModel *model = billList->model();
        QCOMPARE(model->data(model->index(6), model->roleNames().key("invoiceId")), u"SKS-1"_s);

        // The task starts at once, not when awaited, so this request is under way when the
        // business changes. Its reply belongs to the old shop and must end as false, without
        // adding to the restaurant's list.
        auto late = billList->getgetbilllist();
        business->setSelectedBusiness(restaurant);
        QCOMPARE(billList->count(), 0);
        await(business->refreshCurrentBusinessData());
        QVERIFY(!await(late));
        QCOMPARE(ids(billList->rows()), QList{9});
    }

    void twoTillsFollowEachOther()
    {
        SocketIoClient other([] { return SocketIoClient::Destination{Urls::baseurl(), {}}; });
        QJsonObject heard;
        other.on(u"pos_update"_s, [&heard](const QJsonValue &update) { heard = update.toObject(); });
        other.open();
        liveChannel->initializeSocket();
        QTRY_VERIFY(other.isConnected() && liveChannel->isConnected());
        const QString user = PrefUtils::getUserId();
        await(other.ask(u"check_login"_s,
                        QJsonObject{{"id", user}, {"product", "2"}, {"token", PrefUtils::getToken()}}));
        await(other.ask(u"joinself"_s, QJsonObject{{"id", user}}));

        PosUpdates::sendInvoiceUpdate(restaurant);
        QTRY_VERIFY(!heard.isEmpty());
        QCOMPARE(heard, (QJsonObject{{"user_id", user},
                                     {"device_session_id", PosUpdates::deviceSessionId()},
                                     {"action", "invoice_update"},
                                     {"businessid", "2"},
                                     {"order_id", QJsonValue::Null},
                                     {"status", "1"}}));

        QVERIFY(sellToWalkIn());
        QVERIFY(!billList->find(10));
        // What was heard becomes news from another till about the open shop: the business turns
        // from 2 to 1 and the session is no longer this device's.
        heard[u"businessid"] = u"1"_s;
        heard[u"device_session_id"] = u"the other till"_s;
        other.send(u"pos_update"_s, heard);
        QTRY_COMPARE(billList->rows().value(0).id, 10);
        QCOMPARE(billList->count(), 9);
    }

    void whatWasSavedDuringALostConnectionFollows()
    {
        const QSignalSpy joins(liveChannel.operator->(), &ChatUserListProvider::joined);
        liveChannel->initializeSocket();
        // Waits for the first join and for a read under way to end. That read could pick up a sale
        // made earlier, and the test would pass without a reconnection.
        QTRY_VERIFY(joins.size() == 1 && !billList->loading());
        QVERIFY(sellToWalkIn());
        m_server.control(u"drop"_s);
        QTRY_VERIFY_WITH_TIMEOUT(billList->find(10), 30'000);
    }

    // One reply of selling bills is split by type: 4 and 3 are sales, 5 is a return. Asking for
    // the returns afterwards costs no request, as they count as loaded.
    void oneRequestFillsTwoBuckets()
    {
        PartyBills *bills = billList->ofParty(imran);
        const int before = m_server.requests(u"bills"_s);
        QVERIFY(await(bills->getgetbilllist(PartyBills::Selling)));
        QCOMPARE(ids(bills->sales()->rows()), (QList{4, 3}));
        QCOMPARE(ids(bills->saleReturns()->rows()), QList{5});
        QVERIFY(!bills->purchases()->wasLoaded());
        QVERIFY(await(bills->getgetbilllist(BillType::SaleReturn)));
        QCOMPARE(m_server.requests(u"bills"_s), before + 1);
        QCOMPARE(billList->count(), 8);

        QVERIFY(await(bills->saleReturns()->load())); // by itself, as its view does
        QCOMPARE(m_server.requests(u"bills"_s), before + 2);
    }

    void aPartysBillsAreWholeOnlyWithTheirLastPage()
    {
        const auto readBills = [this] { return m_server.requests(u"bills"_s); };
        m_server.control(u"add_bills"_s,
                         {{"stock_id", 1}, {"count", 44}}); // to walk-ins, who had one already
        PartyBills *bills = billList->ofParty(walkIn);
        const int before = readBills();
        QVERIFY(await(bills->getgetbilllist(PartyBills::Selling)));
        QVERIFY(bills->sales()->isWhole() && bills->saleReturns()->isWhole());
        QCOMPARE(bills->sales()->count(), 45);
        QCOMPARE(readBills(), before + 1);

        // Both are emptied because loaded lists would be answered without a request, and the
        // paging below would not happen.
        bills->sales()->clear();
        bills->saleReturns()->clear();
        // With the limit ignored the server gives 20 bills at a time, so 45 bills take three
        // pages: 20, 20 and 5.
        m_server.control(u"overlook"_s, {{"path", "bills"}, {"keys", QJsonArray{"limit"}}});
        const QObject listener;
        connect(
            bills->sales(), &ListLoader::answered, &listener,
            [&] {
                QVERIFY(!bills->sales()->isWhole());
                m_server.control(u"fail"_s, {{"path", "bills"}}); // the second page
            },
            Qt::SingleShotConnection);
        QVERIFY(await(bills->getgetbilllist(BillType::Sale)));
        QTRY_VERIFY(bills->sales()->brokenOff() && !bills->sales()->isWhole());
        QCOMPARE(bills->sales()->count(), 20);
        bills->sales()->retry();
        QTRY_VERIFY(bills->sales()->isWhole());
        QCOMPARE(bills->sales()->count(), 45);
    }

    void aFailedPageOfSalesAndReturnsIsReadAgainAsOne()
    {
        m_server.control(u"overlook"_s, {{"path", "bills"}, {"keys", QJsonArray{"limit"}}});
        // Walk-ins now have 26 sales, and the three returns below make 29 selling bills: a page of
        // 20 and a rest of 9.
        m_server.control(u"add_bills"_s, {{"stock_id", 1}, {"count", 25}});
        for (int sale : {10, 11, 12})
            QVERIFY(saveBill({{"bill_type", 2},
                              {"party_id", walkIn},
                              {"ref_bill_id", sale},
                              {"products", R"([{"stock_id": 1, "quantity": "1", "rate": 100}])"}}));

        PartyBills *bills = billList->ofParty(walkIn);
        const QObject listener; // whichever list is first to have its rows asks on first
        const auto failFromNowOn = [&] { m_server.control(u"fail"_s, {{"path", "bills"}, {"times", 100}}); };
        for (ListLoader *list : {bills->sales(), bills->saleReturns()})
            connect(list, &ListLoader::answered, &listener, failFromNowOn, Qt::SingleShotConnection);
        QVERIFY(await(bills->getgetbilllist(PartyBills::Selling)));
        QTRY_VERIFY(bills->sales()->brokenOff() && bills->saleReturns()->brokenOff());

        m_server.control(u"fail"_s, {{"path", "bills"}, {"times", 0}});
        const int before = m_server.requests(u"bills"_s);
        // Both lists lack the same page, so the second retry() has to share the request of the
        // first, which brings the 9 missing bills.
        bills->sales()->retry();
        bills->saleReturns()->retry();
        QTRY_VERIFY(bills->sales()->isWhole() && bills->saleReturns()->isWhole());
        QCOMPARE(m_server.requests(u"bills"_s), before + 1);
        QCOMPARE(bills->sales()->count(), 26);
        QCOMPARE(bills->saleReturns()->count(), 3);
    }

    void whatHasBeenScrolledToStaysWhileOthersSell()
    {
        // Bills 10 to 59 join the eight, and two pages of 20 show 59 down to 20. The later sale is
        // bill 60, which is oldest + 40.
        m_server.control(u"add_bills"_s, {{"stock_id", 1}, {"count", 50}});
        QVERIFY(await(billList->load()));
        QCOMPARE(billList->count(), 20);
        billList->loadMore();
        QTRY_COMPARE(billList->count(), 40);
        const int oldest = billList->rows().last().id;
        const QObject view;
        connect(billList.operator->(), &ListLoader::readsAgain, &view, [] { billList->keep(1); });

        QVERIFY(sellToWalkIn());
        QSignalSpy gone(billList->model(), &QAbstractItemModel::rowsRemoved);
        QVERIFY(await(billList->load()));
        QVERIFY(billList->find(oldest));
        QCOMPARE(billList->rows().first().id, oldest + 40);
        QTRY_COMPARE(billList->state(), ListLoader::State::Loaded);
        QCOMPARE(billList->count(), 40); // two pages again, so the oldest has moved to the third
        // A single removal means that bill 20 dropped off the end. Emptying and refilling the list
        // would lose the place scrolled to.
        QCOMPARE(gone.size(), 1);
        billList->loadMore();
        QTRY_VERIFY(billList->find(oldest));
    }

    // The known bill is 8. The 30 newer ones fill one page of 20 and half of a second, hence two
    // requests.
    void newBillsAreReadBackToTheLastKnownOne()
    {
        const int known = billList->newestId().value();
        QCOMPARE(await(billsAfter(known, shop)).bills.value().size(), 0);
        m_server.control(u"add_bills"_s, {{"stock_id", 1}, {"count", 30}});
        const int before = m_server.requests(u"bills"_s);
        const QList<int> newer = ids(await(billsAfter(known, shop)).bills.value());
        QCOMPARE(newer.size(), 30);
        QCOMPARE(newer.last(), 10); // 9 is the restaurant's
        QCOMPARE(m_server.requests(u"bills"_s), before + 2);
        m_server.control(u"fail"_s, {{"path", "bills"}});
        // A failed read gives no list at all, unlike the empty list above, which means that
        // nothing is new.
        QVERIFY(!await(billsAfter(known, shop)).bills);
    }

    // The reply lists 5, 4 and 3. Row 0, the return 5, gets the unknown type 7 and counts as a
    // sale; row 1, the sale 4, gets type 3, which was not asked for, and ends in none of the
    // lists.
    void anUnknownTypeIsASaleAndAnotherIsDropped()
    {
        for (const auto &[row, type] : {std::pair{0, 7}, {1, 3}})
            m_server.control(
                u"spoil"_s,
                {{"path", "bills"}, {"at", QJsonArray{"data", "bills", row, "bill_type"}}, {"value", type}});
        PartyBills *bills = billList->ofParty(imran);
        QVERIFY(await(bills->getgetbilllist(PartyBills::Selling)));
        QCOMPARE(ids(bills->sales()->rows()), (QList{5, 3}));
        QCOMPARE(bills->saleReturns()->count() + bills->purchases()->count(), 0);
    }

    void anUnreadableReplyEndsTheLoadingAndKeepsTheBills()
    {
        PartyBills *bills = billList->ofParty(imran);
        QVERIFY(await(bills->getgetbilllist(PartyBills::Selling)));
        m_server.control(u"spoil"_s,
                         {{"path", "bills"}, {"at", QJsonArray{"data", "bills"}}, {"value", "x"}});
        // Passing true asks the server again although both lists are loaded. The one unreadable
        // reply must end the loading of both, and the sales 4 and 3 stay.
        auto again = bills->getgetbilllist(PartyBills::Selling, true);
        QVERIFY(bills->sales()->loading() && bills->saleReturns()->loading());
        QVERIFY(!await(again));
        QCOMPARE(bills->sales()->state(), ListLoader::State::Failed);
        QCOMPARE(bills->saleReturns()->state(), ListLoader::State::Failed);
        QCOMPARE(bills->sales()->count(), 2);
    }

    void anOlderAnswerDoesNotReplaceANewerOne()
    {
        PartyBills *bills = billList->ofParty(walkIn);
        const int before = m_server.requests(u"bills"_s);
        m_server.control(u"delay"_s, {{"path", "bills"}, {"ms", 60000}, {"times", 1}});
        auto older = bills->getgetbilllist(PartyBills::Selling);
        // The delay holds for one request, so the older one must have reached the server before
        // the newer is sent; otherwise the wrong one could be held up.
        QTRY_COMPARE(m_server.requests(u"bills"_s), before + 1);
        QVERIFY(sellToWalkIn());
        QVERIFY(await(bills->getgetbilllist(BillType::Sale, true)));
        m_server.control(u"delay"_s, {{"path", "bills"}, {"ms", 0}});
        // The older call still succeeds, but it must not take over the list: an answer from before
        // the sale would lack bill 10.
        QVERIFY(await(older));
        QCOMPARE(ids(bills->sales()->rows()), (QList{10, 8}));
    }

    void theWalkInCustomerOfAnotherShopIsAnotherOne()
    {
        PartyBills *bills = billList->ofParty(walkIn);
        QVERIFY(await(bills->getgetbilllist(BillType::Sale)));
        business->setSelectedBusiness(restaurant);
        QCOMPARE(bills->sales()->count(), 0);
        QVERIFY(await(bills->getgetbilllist(BillType::Sale)));
        QCOMPARE(ids(bills->sales()->rows()), QList{9});
    }

    void aReplyThatWaitedForItsTurnStaysOutOfTheNextShop()
    {
        PartyBills *bills = billList->ofParty(walkIn);
        // Dropping the tasks doesn't cancel them, as QCoro lets a coroutine run on without its
        // task. All three concern the old shop, so none may bring bill 8 into the restaurant's
        // list.
        for (int time = 0; time < 3; ++time) // the second overtakes the first, the third waits
            bills->getgetbilllist(BillType::Sale, true);
        business->setSelectedBusiness(restaurant);
        QVERIFY(await(bills->sales()->load()));
        QCOMPARE(ids(bills->sales()->rows()), QList{9});
    }
};

QUORVAN_TEST(BillListsTest)
#include "tst_bill_lists.moc"
