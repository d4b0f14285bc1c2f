#include "restaurant/floor/floor_changes.h"
#include "restaurant/floor/guest_watch.h"
#include "restaurant/settling/bills_in_line.h"
#include "restaurant/tests/evening.h"
#include "testing/screen.h"
#include <QJsonDocument>
#include <QSignalSpy>

class RestaurantListsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    const QString m_tablePath = u"pos/tablelist"_s, m_kitchenPath = u"pos/kot/kitchen-display"_s,
                  m_pendingPath = u"bills/pending-settlement"_s;

    // QJsonDocument reads only an object or an array at the top level, so the text is wrapped in
    // an array and taken out again. That lets a row use "null" or a bare value; text that cannot
    // be parsed gives an undefined value.
    static QJsonValue json(const QByteArray &text)
    {
        return QJsonDocument::fromJson('[' + text + ']').array().at(0);
    }

    // The server has made its answer to this load, and keeps it until letGo().
    void holdBack(const QString &path, const std::function<void()> &load)
    {
        // Counted before the load starts, so that the wait below ends with this request and not
        // with an earlier one. On return the server has the request, and whatever the test does
        // next comes after it.
        const int before = m_server.requests(path);
        m_server.control(u"delay"_s, {{"path", path}, {"ms", 60'000}, {"times", 1}});
        load();
        QTRY_COMPARE(m_server.requests(path), before + 1);
    }
    void letGo(const QString &path)
    {
        m_server.control(u"delay"_s, {{"path", path}, {"ms", 0}});
        QVERIFY(callElsewhere(HttpMethod::get, path)); // behind the one that waited
    }

private Q_SLOTS:
    void aGuestsTotal_data()
    {
        QTest::addColumn<QByteArray>("items");
        QTest::addColumn<double>("total");
        const auto add = [](const char *name, const char *items, double total) {
            QTest::newRow(name) << QByteArray(items) << total;
        };
        // A bill whose items are null has the total 0, just like one without lines.
        add("none", "null", 0);
        add("texts and numbers", R"([{"id": 1, "qty": "2", "rate": "10.25", "total_amount": "20.50"},
                                     {"id": "2", "qty": 1, "rate": 5, "total_amount": 5}])",
            25.5);
        // Without total_amount the line is worth quantity times rate, 3 * 10 = 30.
        add("no amount", R"([{"id": 1, "qty": "3", "rate": "10"}])", 30);
        // The rates are powers of two, so the total tells which lines counted: 12 = 4 + 8. Status
        // "5" and the padded word are both read as cancelled, while an unreadable status leaves
        // its line in the total.
        add("cancelled", R"([{"id": 1, "qty": 1, "rate": 1, "kitchen_status": "5"},
                             {"id": 2, "qty": 1, "rate": 2, "kitchen_status": " Canceled "},
                             {"id": 3, "qty": 1, "rate": 4, "kitchen_status": "4"},
                             {"id": 4, "qty": 1, "rate": 8, "kitchen_status": "odd"}])",
            12);
        // The quantity "many" and the bare 7 add nothing, but an unreadable time does not cost a
        // line its amount. So 2 remains.
        add("an odd line costs only itself", R"([{"id": 1, "qty": "many", "rate": 1}, 7,
                                                 {"id": 2, "qty": 1, "rate": 2, "createdAt": "never"}])",
            2);
    }
    void aGuestsTotal()
    {
        QFETCH(QByteArray, items);
        QTEST(TableGuest::fromJson({{"id", 1}, {"bill", QJsonObject{{"items", json(items)}}}})->total(),
              "total");
    }

    void aPendingBillsAmountAndNumber_data()
    {
        QTest::addColumn<QByteArray>("keys");
        QTest::addColumn<double>("due");
        QTest::addColumn<QString>("number");
        const auto add = [](const char *name, const char *keys, double due, const QString &number) {
            QTest::newRow(name) << QByteArray(keys) << due << number;
        };
        // The balance wins over due_amount, and the invoice number is prefix and id joined.
        add("balance",
            R"("balance_due_amount": "10.50", "due_amount": "99", "invoice_prefix": "INV", "invoice_id": 12)",
            10.5, "INV12");
        add("no balance", R"("due_amount": "250.50", "invoice_id": 7)", 250.5, "7");
        // A balance that is there but unreadable counts as 0. It does not fall back to the 99
        // beside it.
        add("senseless balance", R"("balance_due_amount": "x", "due_amount": "99")", 0, "");
        // With neither key the amount due is worked out: 300.10 - 50.05 = 250.05.
        add("neither, with a total", R"("total_amount": "300.10", "paid_amount": "50.05")", 250.05, "");
        add("neither", R"("invoice_id": null)", 0, "");
    }
    void aPendingBillsAmountAndNumber()
    {
        QFETCH(QByteArray, keys);
        const auto bill = SettlementBill::fromJson(json(R"({"id": 1, )" + keys + '}').toObject());
        QTEST(bill->balanceDueValue, "due");
        QTEST(bill->invoiceNo(), "number");
    }

    // Feeds tickets to the local lists one after another, without reloading, and then takes the
    // guest away. The rows depend on each other, as each expected sketch includes the lines of the
    // rows before it.
    void localUpdatesFollowEachOther()
    {
        QVERIFY(openEvening(m_server, 2, 1));
        GuestWatch watch;
        watch.setGuestId(1);
        const QJsonObject first = portions(2, u"a"_s), second = portions(3, u"b"_s);
        const auto sends = [](int guest, const QJsonArray &lines) {
            return [=] { return restaurantProvider->AddSentItemsLocal(guest, lines); };
        };
        // The result of send() says whether the ticket is shown, not whether it added something:
        // the same lines sent again give true, yet the sketch stays as it was. In the mixed ticket
        // the known line and the bare 7 are passed over and only the new one is added.
        const struct {
            const char *name;
            std::function<bool()> send;
            bool isShown;
            QString kitchen;
        } tickets[] = {
            {"an unknown guest", sends(9, {portions(2)}), false, "g1:1 g2:"},
            {"a guest without a bill", sends(2, {portions(2)}), false, "g1:1 g2:"},
            {"a new line", sends(1, {first}), true, "g1:1n g2:"},
            {"the same again", sends(1, {first}), true, "g1:1n g2:"},
            {"a known, an odd and a new one", sends(1, {first, 7, second}), true, "g1:1nn g2:"},
            {"a second round", sends(1, {portions(1)}), true, "g1:1nnn g2:"},
        };
        for (const auto &ticket : tickets)
            QVERIFY2(ticket.send() == ticket.isShown && kitchenSketch() == ticket.kitchen, ticket.name);

        kitchen()->UpdateKitchenItemStatusLocal({1, 99}, KitchenStatus::Cancelled);
        // Four lines are one from the server and three sent here, so changing a status takes no
        // line out of the watch.
        QCOMPARE(watch.lines()->count(), 4);
        QCOMPARE(watch.guest().total(), 120);

        // Guest 2 has no bill and so no order id. An empty id must not match that lack of one, or
        // the wrong guest would leave.
        restaurantProvider->remove_table_guest({}); // not the guest without a bill
        restaurantProvider->remove_table_guest(watch.guest().bill->orderId);
        QCOMPARE(kitchenSketch(), u"g2:"_s);
        // The watch is still set to guest 1. Once he is removed it reports that he has left and
        // gives up his lines.
        QVERIFY(watch.hasLeft() && !watch.lines()->count());
        // The seats come back with the guest: table 5 is free again, while table 6 still has guest
        // 2 and becomes split when a second party joins it.
        QCOMPARE(tables()->find(5)->availableSeats, 4);
        QCOMPARE(tables()->find(5)->uiStatus(), u"available"_s);
        QCOMPARE(tables()->find(6)->uiStatus(), u"occupied"_s);
        QVERIFY(await(RestroAddGuest(6, 1)).isDone());
        QCOMPARE(tables()->find(6)->uiStatus(), u"split"_s);
    }

    // A reload can be faster than the news of a ticket, and the other way round.
    void everyRoundOfADishShowsOnce()
    {
        QVERIFY(openEvening(m_server, 1, 1));
        QString lines = u"g1:1"_s;
        // The rounds have equal contents, so a line cannot be known as shown already by its dish
        // and quantity alone. The order of the flags puts each kind of round after the other kind
        // and after its own.
        for (const bool isReloadFaster : {true, false, false, true, true, false}) {
            const QJsonArray round{portions(1)};
            QVERIFY(orderElsewhere(1, round));
            if (isReloadFaster) QVERIFY(await(kitchen()->KitchenDisplayList()));
            QVERIFY(restaurantProvider->AddSentItemsLocal(1, round));
            // If the reload was first, the server's line is there and the ticket must add nothing.
            // Otherwise the ticket adds an "n" line.
            QCOMPARE(kitchenSketch(), lines + (isReloadFaster ? u'1' : u'n'));
            QVERIFY(await(kitchen()->KitchenDisplayList()));
            // The next reload replaces the local line with the server's, so each round leaves
            // exactly one "1", whichever came first.
            QCOMPARE(kitchenSketch(), lines += u'1');
        }
    }

    void aFailedReloadKeepsTheFloor()
    {
        QVERIFY(openEvening(m_server, 1, 1));
        const QString floor = floorSketch();
        // The status is 200, so the failure shows only in the body. Three times covers the three
        // loads below; one more load would get a real answer.
        m_server.control(
            u"fail"_s,
            {{"path", "pos/*"}, {"status", 200}, {"body", QJsonObject{{"success", false}}}, {"times", 3}});
        // Both loads are run, as the second is reached when the first has failed. Neither the
        // table load with true nor the kitchen load may show a message; the table load without the
        // flag does.
        QVERIFY(!await(tables()->RestroTableList(true)) && !await(kitchen()->KitchenDisplayList()));
        QCOMPARE(messages->snackBar().text, QString());
        QVERIFY(!await(tables()->RestroTableList()));
        QCOMPARE(messages->snackBar().text, u"Failed to load table list"_s);
        QCOMPARE(kitchen()->state(), ListLoader::State::Failed);
        // A failed load sets the state to Failed but leaves the earlier rows in place, so the
        // floor stays usable.
        QCOMPARE(floorSketch(), floor);
        QCOMPARE(kitchenSketch(), u"g1:1"_s);
    }

    void aListThatHasNotComeIsNamed()
    {
        QVERIFY(openEvening(m_server, 1, 1));
        // Spoils the next answer for the path, runs the load that belongs to it and returns the
        // message shown. Any path other than the table list's loads the pending bills.
        const auto toldOf = [&](const QString &path, const char *body) {
            m_server.control(u"fail"_s, {{"path", path}, {"status", 200}, {"body", json(body)}});
            await(path == m_tablePath ? tables()->RestroTableList() : pending()->SettlementPendingList());
            const QString told = messages->snackBar().text;
            // Takes the message away, so that the next call cannot read this one and pass without
            // a message of its own.
            messages->nextSnackBar();
            return told;
        };
        // Success with a number as data, a bare array, and status false are all taken for a list
        // that has not come, not for an empty one.
        QCOMPARE(toldOf(m_tablePath, R"({"success": true, "data": 7})"), u"Failed to load table list"_s);
        QCOMPARE(toldOf(m_pendingPath, "[]"), u"Failed to load settlements"_s);
        QCOMPARE(toldOf(m_pendingPath, R"({"status": false})"), u"Failed to load settlements"_s);
    }

    void aSlowAnswerIsDroppedAfterANewerOneAndWithItsBusiness()
    {
        QVERIFY(openEvening(m_server, 1, 1));
        // This answer was made before the order below and lacks its line. If it were applied when
        // it finally arrives, the sketch would fall back from g1:11 to g1:1.
        holdBack(m_kitchenPath, [] { kitchen()->refresh(); });
        QVERIFY(orderElsewhere(1, {portions(2)}));
        QVERIFY(await(kitchen()->KitchenDisplayList()));
        letGo(m_kitchenPath);
        QCOMPARE(kitchenSketch(), u"g1:11"_s);

        GuestWatch watch;
        watch.setGuestId(1);
        holdBack(m_tablePath, [] { tables()->refresh(); });
        // The business changes while its table list is on the way. The late answer must not fill
        // the lists of the new business, so all counts stay 0, including the lines of a watch that
        // still names guest 1.
        business->setSelectedBusiness(kirana);
        letGo(m_tablePath);
        QCOMPARE(tables()->count() + kitchen()->count() + watch.lines()->count(), 0);

        endSession();
        const int before = m_server.requests(m_tablePath);
        QVERIFY(!await(tables()->RestroTableList()) && !await(RestroAddGuest(1, 1)).isDone());
        // After the end of the session neither a load nor a change may reach the server. The sum
        // equals the earlier count only if the table list was not asked again and pos/guest had no
        // request at all.
        QCOMPARE(m_server.requests(m_tablePath) + m_server.requests(u"pos/guest"_s), before);
    }

    void aSlowAnswerUndoesNothingThatWasDoneMeanwhile()
    {
        QVERIFY(openEvening(m_server, 2, 2));
        const QJsonArray ticket{portions(2)};
        // The server's answer is made here, with guest 1 present and without the ticket. Both
        // local changes below are newer than it, so they must outlast it.
        holdBack(m_kitchenPath, [] { kitchen()->refresh(); });
        restaurantProvider->markGuestSettled(1);
        QVERIFY(restaurantProvider->AddSentItemsLocal(2, ticket));
        letGo(m_kitchenPath);
        QTRY_VERIFY(!kitchen()->loading());
        QCOMPARE(kitchenSketch(), u"g2:1n"_s);

        QVERIFY(await(kitchen()->KitchenDisplayList())); // asked afterwards: the server's word counts
        QCOMPARE(kitchenSketch(), u"g1:1 g2:1"_s);
    }

    // Walks through paging with 45 bills in pages of 20. Each step starts from the state that the
    // one before it left, so their order matters.
    void pendingBillsComeByPages()
    {
        QVERIFY(openEvening(m_server, 45, 45, 45));
        const auto nextPage = [] {
            pending()->loadMoreSettlements();
            return QTest::qWaitFor([] { return !pending()->loading(); }, 20'000);
        };
        const struct {
            const char *name;
            std::function<bool()> step;
            int bills;
            bool hasMore;
        } steps[] = {
            {"the first page, with a paid bill",
             [&] {
                 // The server sends 20 bills and the one with nothing due is dropped, leaving 19.
                 // Whether there is more must therefore not be judged from the number of rows
                 // kept.
                 m_server.control(u"spoil"_s, {{"path", m_pendingPath},
                                               {"at", QJsonArray{"data", "bills", 0, "balance_due_amount"}},
                                               {"value", "0.00"}});
                 return await(pending()->SettlementPendingList());
             },
             19, true},
            {"the second fails",
             [&] {
                 // A failed page keeps the rows and marks the list as broken off. The next step
                 // asks for the same page again and reaches 19 + 20 = 39.
                 m_server.control(u"fail"_s, {{"path", m_pendingPath}, {"status", 500}});
                 return nextPage() && pending()->brokenOff() && !messages->snackBar().text.isEmpty();
             },
             19, true},
            {"the second once more", nextPage, 39, true},
            {"anew", [] { return await(pending()->SettlementPendingList()); }, 20, true},
            {"the second, with a bill of the first",
             [&] {
                 // The first bill of the second page gets the id of the last one held here, as
                 // when a new bill pushes the others down between two requests. It is not added
                 // twice: 20 + 20 - 1 = 39. The id is read when the step runs, after the first
                 // page is in.
                 m_server.control(u"spoil"_s, {{"path", m_pendingPath},
                                               {"at", QJsonArray{"data", "bills", 0, "id"}},
                                               {"value", pending()->rows().last().id}});
                 return nextPage();
             },
             39, true},
            {"a refresh overtakes the third",
             [&] {
                 // The third page is asked for, then a new first page. The late third page must be
                 // dropped, or its rows would follow page one with a gap between them.
                 holdBack(m_pendingPath, [] { pending()->loadMore(); });
                 const bool came = await(pending()->SettlementPendingList());
                 letGo(m_pendingPath);
                 return came;
             },
             20, true},
            {"the second", nextPage, 40, true},
            {"the third", nextPage, 45, false},
            {"none after the last", [] { return pending()->loadMore(), !pending()->loading(); }, 45, false},
        };
        for (const auto &step : steps)
            QVERIFY2(step.step() && pending()->count() == step.bills && pending()->hasMore() == step.hasMore,
                     step.name);
        // Guest 1 sits at table 5, so guest 45 sits at table 49, and his bill is the newest: this
        // list runs from new to old.
        QCOMPARE(pending()->rows().first().tableName(), u"Table 49"_s);
    }

    void aReloadMovesNoBillInLine()
    {
        // The bill of guest 46 is not requested yet. It is the newcomer that the broken-off reload
        // finds later.
        QVERIFY(openEvening(m_server, 46, 46, 45));
        BillsInLine line;
        QStringList changes;
        const auto note = [&changes](const QString &what) {
            return [&changes, what](const QModelIndex &, int first, int last) {
                changes += u"%1 %2-%3"_s.arg(what).arg(first).arg(last);
            };
        };
        connect(line.rows(), &RowListModel::rowsInserted, this, note(u"came"_s));
        connect(line.rows(), &RowListModel::rowsRemoved, this, note(u"went"_s));
        // Returns the row changes that one reload causes in the line, or "not read" if it did not
        // end as expected, so that a timeout cannot pass for a reload without changes.
        const auto changesOfReload = [&](bool isBrokenOff = false) {
            changes.clear();
            holdBack(m_pendingPath, [] { pending()->refresh(); });
            // Set while the first page is already waiting at the server, so the failure strikes
            // the second page.
            if (isBrokenOff) m_server.control(u"fail"_s, {{"path", m_pendingPath}, {"status", 500}});
            // letGo() would not do here: its own call to the same path could use up the failure
            // meant for the second page.
            m_server.control(u"delay"_s, {{"path", m_pendingPath}, {"ms", 0}});
            const bool isRead = QTest::qWaitFor([] { return !pending()->loading(); });
            return isRead && pending()->brokenOff() == isBrokenOff ? changes.join(u", "_s) : u"not read"_s;
        };
        // The 45 bills span three pages but come as one insertion.
        QCOMPARE(changesOfReload(), u"came 0-44"_s);
        QCOMPARE(changesOfReload(), QString());

        const QString oldest = pending()->rows().last().orderId;
        QVERIFY(
            callElsewhere(HttpMethod::put, finalizePath(46), {{"item_id", sessionOf(46)}, {"paid", false}}));
        // The new bill is on the page that was read and joins at the end, as the line runs from
        // old to new. The bills on the pages that failed to come stay: a list that was broken off
        // is no proof that they are gone.
        QCOMPARE(changesOfReload(true), u"came 45-45"_s);

        holdBack(m_pendingPath, [] { pending()->refresh(); });
        changes.clear();
        pending()->removeSettled(oldest);
        // A settled bill leaves at once, although a reload is still waiting. The oldest stands
        // first, hence row 0.
        QCOMPARE(changes, QStringList(u"went 0-0"_s));
        letGo(m_pendingPath);
    }

    // Counts delegates and change signals of a screen with nested lists, to show that a reload
    // touches only what differs. Rebuilding equal rows would still look right, but these counters
    // would rise.
    void aFullHouseIsReloadedQuietly()
    {
        QVERIFY(openEvening(m_server, 60, 600));
        // Each delegate adds to "made" when it is completed, and each signal of a watch or of a
        // guest list adds to "changes". The watches are nested like the real floor: tables, their
        // guests, the lines of each guest.
        const Screen screen(R"(import Quorvan.Restaurant
            Item {
                id: root
                property int made: 0
                property int changes: 0
                property int pendingLines: 0
                Repeater {
                    model: RestaurantProvider.tableList.model
                    Item {
                        id: table
                        required property int tableId
                        Component.onCompleted: ++root.made
                        TableWatch { id: seated; tableId: table.tableId }
                        Connections { target: seated.guests; function onDataChanged() { ++root.changes } }
                        Repeater {
                            model: seated.guests
                            Item {
                                id: guest
                                required property int guestId
                                Component.onCompleted: ++root.made
                                GuestWatch { id: watch; guestId: guest.guestId; onChanged: ++root.changes }
                                Repeater {
                                    model: watch.lines
                                    Item {
                                        required property int kitchenStatus
                                        Component.onCompleted: {
                                            ++root.made
                                            if (kitchenStatus === KitchenStatus.Pending) ++root.pendingLines
                                        }
                                    }
                                }
                            }
                        }
                    }
                }
            })");
        const auto counted = [&](const char *name) { return screen.rootObject()->property(name).toInt(); };
        const auto reload = [] {
            return await(tables()->RestroTableList()) && await(kitchen()->KitchenDisplayList());
        };
        // 64 tables, 60 guests and 600 lines, each with one delegate.
        const int all = 64 + 60 + 600;
        QCOMPARE(counted("made"), all);
        QCOMPARE(counted("pendingLines"), 600);

        const int changes = counted("changes");
        const QSignalSpy tableRows(tables()->model(), &QAbstractItemModel::dataChanged);
        const QSignalSpy sessionRows(kitchen()->model(), &QAbstractItemModel::dataChanged);
        QVERIFY(reload());
        // Equal data must give no signal at all. The counter of the screen had risen while it was
        // built, so its earlier value is subtracted.
        QCOMPARE(tableRows.size() + sessionRows.size() + counted("changes") - changes, 0);
        QCOMPARE(counted("made"), all);

        QVERIFY(orderElsewhere(30, {portions(2)}) && reload());
        // One new line makes one new delegate; a model reset would make many of them again.
        QCOMPARE(counted("made"), all + 1);
        // One table row and one kitchen row change, both those of guest 30.
        QCOMPARE(tableRows.size() + sessionRows.size(), 2);
    }
};

QUORVAN_TEST(RestaurantListsTest)
#include "tst_restaurant_lists.moc"
