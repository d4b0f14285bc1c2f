/*
 * Checks that devices in one restaurant keep showing the same floor, kitchen and bills. A
 * colleague on the live channel sends and hears events, calls made elsewhere change the server
 * without telling this device, and the provider functions act as this device itself. Each test
 * starts from the floor that init() sets up and waits for. Stopping the clock holds back the
 * reloads that events put off, so a test can tell what an event changes at once from what only a
 * reload brings; cleanup() lets the clock run again.
 */
#include "bills/bill_list.h"
#include "business/pos_updates.h"
#include "core/clock.h"
#include "core/deployment.h"
#include "core/pages/pages.h"
#include "core/storage/pref_utils.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "restaurant/floor/floor_changes.h"
#include "restaurant/kitchen/kitchen_changes.h"
#include "restaurant/masters/master_editor.h"
#include "restaurant/masters/table_changes.h"
#include "restaurant/settling/kitchen_settle_bill.h"
#include "restaurant/tests/colleague.h"
#include "restaurant/tests/evening.h"
#include "server/live/chat_user_list_provider.h"
#include "stock/menu_labels/menu_label_changes.h"
#include "stock/menu_labels/menu_labels.h"
#include "stock/stock_list.h"
#include <QSignalSpy>
#include <QTcpServer>
#include <QTcpSocket>

// Lies between a device and the server, until it is restarted: then neither hears of the other, nor that it
// has gone, until it hangs up.
class ForgetfulRouter : public QTcpServer {
public:
    // Listening without a port makes the system choose a free one, which wayTo() then puts into
    // the address. For each device one connection to the server is opened, owned by the device's
    // socket so that it goes with it.
    explicit ForgetfulRouter(int serverPort)
    {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [=, this] {
            QTcpSocket *device = nextPendingConnection();
            auto *server = new QTcpSocket(device);
            server->connectToHost(QHostAddress::LocalHost, serverPort);
            passOn(device, server);
            passOn(server, device);
        });
    }
    QString wayTo(QUrl server) const
    {
        server.setPort(serverPort());
        return server.toString();
    }
    // From now on arriving bytes are left unread and nothing is closed, so both ends still see an
    // open connection.
    void forget() { m_hasForgotten = true; }
    void hangUp()
    {
        // The sockets to the server are children of the devices' sockets, so the search for direct
        // children finds only the devices' side.
        for (QTcpSocket *device : findChildren<QTcpSocket *>(Qt::FindDirectChildrenOnly))
            device->abort();
    }

private:
    void passOn(QTcpSocket *from, QTcpSocket *to)
    {
        // The receiving socket is the context of the connection, so the lambda is no longer called
        // once that socket is gone.
        connect(from, &QTcpSocket::readyRead, to, [=, this] {
            if (!m_hasForgotten) to->write(from->readAll());
        });
    }
    bool m_hasForgotten = false;
};

// One thing that is done in a restaurant, and what all devices show afterwards.
struct Deed {
    std::function<QCoro::Task<ChangeOutcome>()> here; // none: only the call is known
    HttpMethod method;
    QString path;
    QJsonObject body;
    QJsonObject update; // without the keys that name its sender
    // The expected floorSketch(), from which the kitchen's sketch is derived as well.
    QString floor;
};

class RestaurantSyncTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::unique_ptr<Colleague> m_colleague;
    const QString m_floor = u"T1 T2 T3>3 T4>3 T5 g1?:11 T6 g2:1"_s;

    static QJsonObject update(const char *action, QJsonObject details = {})
    {
        details.insert(u"action"_s, action);
        // Events name their business by one of two keys. Details that bring business_id keep it;
        // the others get businessid, so no event built here has both.
        if (!details.contains(u"business_id")) details.insert(u"businessid"_s, u"2"_s);
        return details;
    }

    // Picks the guests out of a floor sketch and sorts them, since the kitchen shows guests
    // without their tables. A part counts as a guest if it has a small "g" in it, so a table code
    // used in these sketches must not contain one.
    static QString guestsOf(const QString &floor)
    {
        QStringList guests = floor.split(u' ').filter(u"g"_s);
        guests.sort();
        return guests.join(u' ');
    }

    // While a load is on its way the sketches can still change, so tests wait for this before they
    // stop the clock or compare for the last time.
    static bool isQuiet() { return !tables()->loading() && !kitchen()->loading(); }

    // One table serves both directions: method, path and body let another device do the deed,
    // "here" lets this one do it. A deed without "here" is left out when only those of this device
    // are wanted.
    void addDeeds(bool onlyThoseOfHere)
    {
        using enum HttpMethod;
        QTest::addColumn<Deed>("deed");
        const auto add = [&](const char *name, const Deed &deed) {
            if (deed.here || !onlyThoseOfHere) QTest::newRow(name) << deed;
        };
        // The update carries no table and no guest. The receiver cannot draw the new guest from it
        // and has to ask the server, as with the table deeds below, which announce the same
        // action.
        add("add a guest", {[] { return RestroAddGuest(1, 3); },
                            post,
                            "pos/guest",
                            {{"table_id", 1}, {"seats", 3}},
                            update("addguest"),
                            "T1 g3: T2 T3>3 T4>3 T5 g1?:11 T6 g2:1"});
        add("remove a guest", {[] { return RestroDeleteGuest(2, sessionOf(2)); },
                               delete_,
                               "pos/guestdelete/2",
                               {{"session_id", sessionOf(2)}},
                               update("deleteguest", {{"guest_id", 2}}),
                               "T1 T2 T3>3 T4>3 T5 g1?:11 T6"});
        add("create a table", {[] { return RestroTableCreate({0, "Roof", "R", 2}); },
                               post,
                               "pos/table",
                               {{"table_name", "Roof"}, {"table_code", "R"}, {"capacity", 2}},
                               update("addguest"),
                               m_floor + " R"});
        // An id other than 0 makes the same function change a table instead of creating one.
        add("change a table", {[] { return RestroTableCreate({1, "Roof", "R", 2}); },
                               put,
                               "pos/table/1",
                               {{"table_code", "R"}},
                               update("addguest"),
                               "R T2 T3>3 T4>3 T5 g1?:11 T6 g2:1"});
        add("delete a table", {[] { return RestroDeleteTable(2); },
                               delete_,
                               "pos/table/2",
                               {},
                               update("addguest"),
                               "T1 T3>3 T4>3 T5 g1?:11 T6 g2:1"});
        // Table 6 is merged with itself in the sketch too: the table that takes the others in also
        // bears the mark. The ids travel both as one text and as an array of texts.
        add("merge", {[] { return RestroTableMerge(6, {1, 2}); },
                      post,
                      "pos/table/merge",
                      {{"current_table_id", 6}, {"merge_table_id", "1,2"}},
                      update("mergetable", {{"current_table_id", 6},
                                            {"merge_table_id", "1,2"},
                                            {"merge_table_ids", QJsonArray{"1", "2"}}}),
                      "T1>6 T2>6 T3>3 T4>3 T5 g1?:11 T6>6 g2:1"});
        add("unmerge", {{},
                        post,
                        "pos/table/unmerge",
                        {{"merge_table_id", "4"}},
                        update("unmergetable"),
                        "T1 T2 T3 T4 T5 g1?:11 T6 g2:1"});
        // The -1 names no line that the server has and is missing from the request body. This is
        // the one deed that names its business by business_id.
        add("cook", {[] { return UpdateKitchenItemStatus({2, -1}, KitchenStatus::Ready); },
                     put,
                     "pos/kot/status",
                     {{"item_ids", QJsonArray{2}}, {"status", "3"}},
                     update("updatekitchen_status", {{"business_id", "2"}}),
                     "T1 T2 T3>3 T4>3 T5 g1?:13 T6 g2:1"});
        add("request the bill", {[] { return Kitchensettlebill(2, sessionOf(2), false); },
                                 put,
                                 finalizePath(2),
                                 {{"item_id", sessionOf(2)}, {"paid", false}},
                                 update("settlebill", {{"guest_id", 2}, {"session_id", sessionOf(2)}}),
                                 "T1 T2 T3>3 T4>3 T5 g1?:11 T6 g2?:1"});
        // The event equals that of a requested bill, though here the guest leaves. A receiver
        // cannot tell the two apart by the event and must not remove the guest on its account.
        add("pay at the table", {[] { return Kitchensettlebill(2, sessionOf(2), true); },
                                 put,
                                 finalizePath(2),
                                 {{"item_id", sessionOf(2)}, {"paid", true}},
                                 update("settlebill", {{"guest_id", 2}, {"session_id", sessionOf(2)}}),
                                 "T1 T2 T3>3 T4>3 T5 g1?:11 T6"});
    }

    // Ends when this device has the event. While the clock stands, no reload follows it.
    void tell(const QJsonObject &update)
    {
        // Read before the event is sent; afterwards it might have been counted already, and the
        // wait would not end.
        const int before = m_updates;
        m_colleague->tell(update);
        QTRY_VERIFY(m_updates > before);
    }
    int m_updates = 0;

private Q_SLOTS:
    void initTestCase()
    {
        // Paying at a table opens this page. A plain page under its name lets the tests check that
        // it opens and with which properties.
        Pages::add(u"BillInvoiceScreen"_s, Pages::file(u"NodataPage"_s));
        // Registered once for the whole class. The counter only rises, so tests compare it with an
        // earlier value and not with a fixed number.
        PosUpdates::onUpdate([this](const QJsonObject &) { ++m_updates; });
    }

    void init()
    {
        QVERIFY(openEvening(m_server, 2, 3, 1));
        // Merged behind this device's back, after its floor was loaded. So the sketch awaited
        // below can only come from a later load, and reaching it shows that the joining has
        // brought one.
        QVERIFY(callElsewhere(HttpMethod::post, u"pos/table/merge"_s,
                              {{"current_table_id", 3}, {"merge_table_id", "4"}}));
        m_colleague = std::make_unique<Colleague>();
        liveChannel->initializeSocket();
        QVERIFY(m_colleague->join());
        QTRY_COMPARE(floorSketch(), m_floor); // the first joining reads it anew, too
        // A reload left over from here could otherwise end in the middle of a test and hide or
        // undo what it checks.
        QTRY_VERIFY(isQuiet());
    }

    void cleanup()
    {
        // Tests leave the clock standing, and the next init() needs reloads that really come.
        Clock::run();
        openDialogs->closeSheets();
        for (PanelPage *page : panelNavProvider->stack())
            page->close();
    }

    void whatAColleagueDoesIsSeenHere_data() { addDeeds(false); }
    void whatAColleagueDoesIsSeenHere()
    {
        QFETCH(Deed, deed);
        // The server is changed first and the event follows, as with a real device. An event that
        // came first could cause a reload that still reads the old state.
        QVERIFY(callElsewhere(deed.method, deed.path, deed.body));
        m_colleague->tell(deed.update);
        QTRY_COMPARE(floorSketch(), deed.floor);
        QTRY_COMPARE(kitchenSketch(), guestsOf(deed.floor));
    }

    void whatIsDoneHereIsShownAndAnnounced_data() { addDeeds(true); }
    void whatIsDoneHereIsShownAndAnnounced()
    {
        QFETCH(Deed, deed);
        // With the clock at 0, what shows below comes from the deed itself.
        Clock::stopAt(0); // its own event brings no reload
        QVERIFY(await(deed.here()).isDone());
        QTRY_COMPARE(floorSketch(), deed.floor);
        QTRY_COMPARE(kitchenSketch(), guestsOf(deed.floor));

        deed.update.insert(u"user_id"_s, PrefUtils::getUserId());
        deed.update.insert(u"device_id"_s, PrefUtils::getdeviceId());
        // Deeds announced with businessid also carry the session of the device, by which the
        // sender knows its own event again. The kitchen status goes without it.
        if (deed.update.contains(u"businessid"))
            deed.update.insert(u"device_session_id"_s, PosUpdates::deviceSessionId());
        QTRY_VERIFY(!m_colleague->heard.isEmpty());
        QCOMPARE(m_colleague->heard.first(), deed.update);
    }

    void aRefusalIsToldAndALostAnswerIsMadeUpFor()
    {
        Clock::stopAt(0);
        const QSignalSpy toasts(messages.operator->(), &Messages::toast);
        // The server refuses five seats at table 1: nothing has been done, and the user is told
        // once.
        QCOMPARE(await(RestroAddGuest(1, 5)).kind, ChangeOutcome::NotDone);
        QCOMPARE(toasts.size(), 1);
        QTRY_VERIFY(isQuiet());

        // With status 0 no answer arrives, so this device cannot know whether the guest was
        // deleted. The outcome is Unconfirmed and not NotDone, which would claim that nothing had
        // happened.
        m_server.control(u"fail"_s, {{"path", "pos/guestdelete/2"}, {"status", 0}});
        QCOMPARE(await(RestroDeleteGuest(2, sessionOf(2))).kind, ChangeOutcome::Unconfirmed);
        QCOMPARE(toasts.size(), 2);
        // The guest is gone here and the colleagues are told, although the deletion was not
        // confirmed. Keeping quiet would leave their floors with a guest who may have left.
        QTRY_VERIFY(!tables()->guest(2) && !m_colleague->heard.isEmpty());
        QCOMPARE(m_colleague->heard.first().value(u"action"), u"deleteguest"_s);
    }

    void aBillPaidAtTheTableOpensAndReachesTheBillLists()
    {
        QVERIFY(await(billList->load()));
        // Copied, because paying takes the guest and his bill out of the list, and the id and
        // items are needed afterwards.
        const KitchenDisplayBill bill = *tables()->guest(2)->bill;
        QVERIFY(await(Kitchensettlebill(2, sessionOf(2), true)).isDone());
        QVERIFY(!tables()->guest(2) && !kitchen()->guest(2));
        QCOMPARE(panelNavProvider->current()->name(), u"BillInvoiceScreen"_s);
        QCOMPARE(panelNavProvider->current()->properties()[u"amountDue"_s].toDouble(), totalOf(bill.items));
        // The colleague hears two events: first the one about the table, then the one by which the
        // bill lists learn of the new invoice.
        QTRY_VERIFY(billList->find(bill.id) && m_colleague->heard.size() == 2);
        QCOMPARE(m_colleague->heard.last().value(u"action"), u"invoice_update"_s);

        Clock::stopAt(0);
        QTRY_VERIFY(!billList->loading());
        // The clock stands and the server was not asked to cancel anything, so the list must take
        // the status from the event. Status "3" makes the bill a cancelled one.
        tell(update("invoice_update", {{"order_id", bill.orderId}, {"status", "3"}}));
        QVERIFY(billList->find(bill.id)->isCancelled());
    }

    void aRequestedBillGoesToTheCounterPrinter()
    {
        QVERIFY(await(Kitchensettlebill(2, sessionOf(2), false)).isDone());
        // Unlike a paid bill, a requested one keeps its guest at the table and opens no page.
        QVERIFY(tables()->guest(2)->isBillRequested() && !panelNavProvider->canPop());
        QTRY_COMPARE(openDialogs->sheets()->rowCount(), 1); // there is none yet, so it asks for one
    }

    void aTicketShowsAtOnceAndThenAsTheServerHasIt()
    {
        Clock::stopAt(0);
        const QJsonArray items{portions(2)};
        // The server has the ticket before any event arrives, so the reload at the end has
        // something to find.
        QVERIFY(orderElsewhere(2, items));
        QJsonObject ticket = update("sendtokot", {{"guest_id", 2}, {"items", items}});
        // Bearing this device's own session, the event counts as its own and adds no line.
        // Otherwise the sender would show each ticket twice.
        ticket.insert(u"device_session_id"_s, PosUpdates::deviceSessionId());
        PosUpdates::receive(ticket);
        QCOMPARE(kitchenSketch(), u"g1?:11 g2:1"_s); // whoever sends adds his own lines

        ticket.remove(u"device_session_id");
        tell(ticket);
        tell(update("updatekitchen_status", {{"item_ids", QJsonArray{"3"}}, {"status", "2"}}));
        QCOMPARE(kitchenSketch(), u"g1?:11 g2:2n"_s);
        const int before = m_server.requests(u"pos/kot/kitchen-display"_s);
        Clock::stopAt(300);
        // The status was only announced and not saved on the server, so the reload puts it back to
        // 1, and the "n" line becomes the server's.
        QTRY_COMPARE(kitchenSketch(), u"g1?:11 g2:11"_s);
        // Two events came while the clock stood, but they share one reload.
        QCOMPARE(m_server.requests(u"pos/kot/kitchen-display"_s), before + 1);
    }

    void aRequestReloadsTheOpenPageAndASettlementRemovesGuestAndBill()
    {
        Clock::stopAt(0);
        // settlebill is also sent when a bill is merely requested, so the guest has to stay. The
        // pending bills are not loaded, as no page shows them yet.
        tell(update("settlebill", {{"guest_id", 1}}));
        QVERIFY(tables()->guest(1) && kitchen()->guest(1));
        QCOMPARE(pending()->state(), ListLoader::State::NotLoaded);

        panelNavProvider->push(u"SettleAmount"_s);
        QVERIFY(
            callElsewhere(HttpMethod::put, finalizePath(2), {{"item_id", sessionOf(2)}, {"paid", false}}));
        tell(update("settlebill", {{"guest_id", 2}}));
        // With the page open, the pending bills and the request of guest 2 show up although the
        // clock still stands at 0.
        QTRY_VERIFY(pending()->count() == 2 && tables()->guest(2)->isBillRequested() && isQuiet());

        // The newest bill stands first, so this one is that of guest 2, and the last row is that
        // of guest 1.
        const SettlementBill bill = pending()->rows().first();
        const QJsonObject cash{{"payment_mode", 1}, {"amount", bill.balanceDueValue}};
        // Settled on the server but not announced, so the pending list goes on showing this bill.
        QVERIFY(callElsewhere(
            HttpMethod::put, u"bills/settle/"_s + bill.orderId,
            {{"payment_date", QDate::currentDate().toString(Qt::ISODate)}, {"payments", QJsonArray{cash}}}));
        // Lets the waiting reloads run out first. They take guest 2 off the floor, and none of
        // them is left to interfere with the event below.
        Clock::stopAt(300);
        QTRY_VERIFY(isQuiet() && !billList->loading());
        // Of the bill that the server still has, so that no reload can be what removes it.
        tell(update("settlement_done", {{"orderId", pending()->rows().last().orderId}}));
        // The list still has the bill that the server has settled and lacks the one named by the
        // event. That can only be the event's work.
        QCOMPARE(pending()->rows(), QList{bill});
        QCOMPARE(floorSketch(), u"T1 T2 T3>3 T4>3 T5 T6"_s);
        QCOMPARE(kitchenSketch(), QString());
        Clock::stopAt(600);
        // The bill of guest 1 was not really settled, so the reload that follows the event brings
        // him back. A local removal lasts only until the server is asked again.
        QTRY_COMPARE(kitchenSketch(), u"g1?:11"_s); // the server's view
    }

    void aBillPaidElsewhereTakesItsGuestOffTheFloor()
    {
        const KitchenDisplayBill bill = *tables()->guest(1)->bill;
        const QJsonObject all{{"bill_id", bill.id}, {"amount", totalOf(bill.items)}};
        QVERIFY(callElsewhere(
            HttpMethod::post, u"bills/payment/add"_s,
            {{"payment_mode", 1}, {"payment_date", "2025-03-07"}, {"payments", QJsonArray{all}}}));
        // The event names no order, so this device cannot find the guest by it. He leaves because
        // the event makes it load the floor again.
        tell(update("invoice_update", {{"order_id", {}}, {"status", "1"}}));
        QTRY_COMPARE(floorSketch(), u"T1 T2 T3>3 T4>3 T5 T6 g2:1"_s);
    }

    void anEventOfAnotherBusinessChangesNothing()
    {
        Clock::stopAt(0);
        // Holds the keys of all five actions at once, with ids that exist on this floor. Without
        // the check of the business each event would find something to change.
        QJsonObject foreign{{"guest_id", 2},
                            {"items", QJsonArray{portions(2)}},
                            {"item_ids", QJsonArray{1}},
                            {"status", "5"},
                            {"orderId", tables()->guest(1)->bill->orderId}};
        for (const char *action :
             {"sendtokot", "updatekitchen_status", "settlebill", "settlement_done", "addguest"})
            for (const char *key : {"businessid", "business_id"}) {
                QJsonObject event = foreign;
                event.insert(u"action"_s, action);
                event.insert(QLatin1StringView(key), kirana);
                PosUpdates::receive(event);
            }
        // Moved far ahead, so that a reload put off by one of the ten events would have started by
        // now.
        Clock::stopAt(10'000);
        QVERIFY(isQuiet());
        QCOMPARE(floorSketch(), m_floor);
        QCOMPARE(kitchenSketch(), guestsOf(m_floor));

        PosUpdates::receive({{"action", "addguest"}}); // of none: it is meant for this one
        QVERIFY(tables()->loading());
    }

    void aShopWithoutTablesDoesNotAskForThemAfterASale()
    {
        business->setSelectedBusiness(kirana);
        // Both lists must be loaded first: only then does this device know that the shop has no
        // tables.
        QVERIFY(await(tables()->RestroTableList()) && await(billList->load()));
        QTRY_VERIFY(isQuiet());
        Clock::stopAt(0);
        const int asked = m_server.requests(u"pos/tablelist"_s), bills = m_server.requests(u"bills"_s);
        PosUpdates::receive({{"action", "invoice_update"}});
        Clock::stopAt(300);
        // Waiting for the new request for bills shows that the event has been acted on. Without it
        // the count of table requests could be compared too early.
        QTRY_VERIFY(m_server.requests(u"bills"_s) > bills && isQuiet());
        QCOMPARE(m_server.requests(u"pos/tablelist"_s), asked);
    }

    void aTableBillBringsTheStockAnew()
    {
        QVERIFY(await(stock->load()));
        // Loaded completely before the sale, so that the loading seen at the end can only be due
        // to the bill.
        QTRY_VERIFY(stock->complete());
        QVERIFY(await(Kitchensettlebill(2, sessionOf(2), true)).isDone());
        QVERIFY(stock->loading());
    }

    void anOrderSentWhileTheChannelIsCutIsThereOnce()
    {
        panelNavProvider->push(u"SettleAmount"_s);
        const QJsonArray items{portions(2)};
        // An hour keeps the channel from coming back by itself, so the order below surely falls
        // into the gap and its event is not heard here.
        liveChannel->socket()->setReconnectDelay(std::chrono::hours(1));
        m_server.control(u"drop"_s);
        QTRY_VERIFY(!liveChannel->isConnected());
        QVERIFY(orderElsewhere(2, items));

        Clock::stopAt(0);
        liveChannel->initializeSocket();
        // Nothing has told this device of the order. Joining again reads the kitchen and, since
        // their page is open, the pending bills, and it does so with the clock at 0.
        QTRY_COMPARE(kitchenSketch(), u"g1?:11 g2:11"_s);
        QTRY_COMPARE(pending()->count(), 1);
        // The waiter's device comes back later, and tells what it has kept.
        PosUpdates::receive(update("sendtokot", {{"guest_id", 2}, {"items", items}}));
        QCOMPARE(kitchenSketch(), u"g1?:11 g2:11"_s);
    }

    void whatWasToldOnADeadChannelIsToldAgain()
    {
        const QString root = u"serverRoot"_s, usual = Deployment::text(root);
        // The usual address has to name its port, as the router connects to the same one.
        ForgetfulRouter router(QUrl(usual).port());
        liveChannel->socket()->setReconnectDelay(std::chrono::milliseconds(10));
        liveChannel->socket()->close();
        // The address is read when the channel connects, so it is changed between closing the
        // channel and opening it again.
        Deployment::use({{root, router.wayTo(usual)}});
        const QSignalSpy joined(liveChannel.operator->(), &ChatUserListProvider::joined);
        liveChannel->initializeSocket();
        QTRY_VERIFY(joined.size() == 1 && isQuiet());
        // Set back at once: the channel stays on its connection through the router, while requests
        // and the next connection go straight to the server.
        Deployment::use({{root, usual}});
        router.forget();

        m_colleague->heard.clear();
        // The request succeeds by the direct way, but its announcement goes into the silent
        // connection and is lost there.
        QVERIFY(await(RestroAddGuest(1, 1)).isDone());
        QVERIFY(liveChannel->isConnected()); // for all that is known here
        router.hangUp();
        // Sending had seemed to work, so the announcement must be kept until it is known to have
        // arrived. After the hang-up the channel joins a second time and tells it again.
        QTRY_VERIFY(!m_colleague->heard.isEmpty());
        QCOMPARE(m_colleague->heard.first().value(u"action"), u"addguest"_s);
        QTRY_COMPARE(joined.size(), 2);
    }

    void aMenuLabelIsSavedWithItsProducts()
    {
        QVERIFY(await(stock->load()));
        const StockListDatum dish = stock->rows().first();
        // Looks the dish up on each call, since a reload replaces the rows, while "dish" stays a
        // copy from before and gives the count to compare with.
        const auto labelsOfDish = [&] { return stock->find(dish.stockId)->label.size(); };
        const ChangeOutcome added =
            await(saveMenuLabel({.labelName = u" Today "_s, .productIds = QList{dish.productId}}));
        QVERIFY(added.isDone());
        const int id = added.data[u"id"].toInt();
        QTRY_VERIFY(menuLabels->find(id));
        // Saving a label also changes its products, so the stock has to be loaded anew and not
        // just the labels.
        QTRY_COMPARE(labelsOfDish(), dish.label.size() + 1);

        // No products are given this time, which means that they stay as they are; the check below
        // finds the dish still there. An empty list would be something else than none.
        QVERIFY(await(saveMenuLabel({.id = id, .labelName = u"Special"_s})).isDone());
        QTRY_COMPARE(menuLabels->find(id)->labelName, u"Special"_s);
        QCOMPARE(menuLabels->find(id)->products.value(0).productId, dish.productId);

        QVERIFY(await(deleteMenuLabel(id)).isDone());
        QVERIFY(!menuLabels->find(id));
        QTRY_COMPARE(labelsOfDish(), dish.label.size());
    }

    void aMenuLabelKeepsTheProductsThatItGotMeanwhile()
    {
        QVERIFY(await(stock->load()));
        const int here = stock->rows()[0].productId, elsewhere = stock->rows()[1].productId;
        const int id = await(saveMenuLabel({.labelName = u"Today"_s})).data[u"id"].toInt();
        QTRY_VERIFY(menuLabels->find(id) && !menuLabels->loading());
        // Done on the server without an event, so the label held here still has no products.
        QVERIFY(callElsewhere(HttpMethod::put, u"menu_labels/%1"_s.arg(id),
                              {{"product_ids", QJsonArray{elsewhere}}}));
        MasterEditor sheet;
        // Hands over only what was ticked here, not a full list of products. The save has to join
        // that with what the server holds now, or the product added elsewhere would be lost. Hence
        // two products at the end.
        sheet.saveLabel(id, u"Today"_s, {{QString::number(here), true}});
        QTRY_COMPARE(menuLabels->find(id)->products.size(), 2);
    }
};

QUORVAN_TEST(RestaurantSyncTest)
#include "tst_restaurant_sync.moc"
