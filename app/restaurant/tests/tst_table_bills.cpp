#include "core/clock.h"
#include "core/formats/money.h"
#include "core/pages/pages.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "printing/printers/printer_role.h"
#include "printing/printers/saved_printers_store.h"
#include "restaurant/floor/remove_guest.h"
#include "restaurant/kitchen/kitchen_changes.h"
#include "restaurant/order/settle_table_bill.h"
#include "restaurant/settling/settle_bill.h"
#include "restaurant/settling/table_bills.h"
#include "restaurant/settling/unserved_dishes.h"
#include "restaurant/tests/evening.h"
#include "restaurant/tests/staff_window.h"
#include "testing/fake_network_printer.h"
#include <QSignalSpy>

static const QString tablesPath = u"pos/tablelist"_s, linesPath = u"pos/kot/kitchen-display"_s;

// Guests 1 and 2 sit at the tables 5 and 6, each with two lines; what the server says of them is late, lost
// or odd.
class TableBillsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    TestNetwork m_network;
    std::optional<FakeNetworkPrinter> m_counter;
    std::optional<StaffWindow> m_window;

    void switchOff(int setting)
    {
        const QJsonArray off{QJsonObject{{"permission_id", setting}, {"status", 2}}};
        QVERIFY(callElsewhere(HttpMethod::put, u"pos_settings/bulk"_s, {{"permissions", off}}));
    }

    void fail(const QString &path, int status)
    {
        m_server.control(u"fail"_s, {{"path", path}, {"status", status}});
    }

    void endOrder(bool paid)
    {
        QCoro::Task<void> ending = settleTableBill(1);
        m_window->tap(paid ? u"Settle"_s : u"Request"_s);
        await(std::move(ending));
    }

    void expectEnd(bool paid)
    {
        QTRY_COMPARE(tableBills->unconfirmed()->count(), 0);
        QTRY_COMPARE(!tables()->guest(1), paid);
        if (paid)
            QCOMPARE(panelNavProvider->current()->name(), u"BillInvoiceScreen"_s);
        else
            QTRY_COMPARE(m_counter->jobs.size(), 1);
    }

private Q_SLOTS:
    void initTestCase() { Pages::add(u"BillInvoiceScreen"_s, Pages::file(u"NodataPage"_s)); }

    void init()
    {
        QVERIFY(openEvening(m_server, 2, 4));
        m_counter.emplace(m_network.address(51));
        const SavedPrinter counter = SavedPrinter::onNetwork(u"Counter"_s, m_counter->address());
        savedPrintersStore->setRolePrinterId(printerRole::counter, savedPrintersStore->upsert(counter).id);
        m_window.emplace(QSize(1000, 720));
        rootNavigator->replaceAll(u"RestroTable"_s);
    }

    void cleanup()
    {
        openDialogs->closeSheets();
        for (PanelPage *page : panelNavProvider->stack())
            page->close();
        m_window.reset();
    }

    void aLostAnswerIsReadFromTheBill_data()
    {
        QTest::addColumn<bool>("paid");
        QTest::newRow("request") << false;
        QTest::newRow("cash") << true;
    }

    void aLostAnswerIsReadFromTheBill()
    {
        QFETCH(bool, paid);
        if (paid) switchOff(7);
        fail(finalizePath(1), 0);
        endOrder(paid);
        expectEnd(paid);
        QCOMPARE(m_server.requests(finalizePath(1)), 1);
    }

    void aBillInDoubtStaysOnTheFloorUntilItIsKnown_data()
    {
        QTest::addColumn<bool>("paid");
        QTest::addColumn<bool>("arrived");
        QTest::newRow("request, stored") << false << true;
        QTest::newRow("request, lost") << false << false;
        QTest::newRow("cash, stored") << true << true;
        QTest::newRow("cash, lost") << true << false;
    }

    void aBillInDoubtStaysOnTheFloorUntilItIsKnown()
    {
        QFETCH(bool, paid);
        QFETCH(bool, arrived);
        if (paid) switchOff(7);
        fail(finalizePath(1), arrived ? 0 : 502);
        fail(u"bills/getbill/*"_s, 502);
        endOrder(paid);
        QTRY_VERIFY(m_window->find(u"Try again"_s));
        m_window->keepPicture();

        QTRY_VERIFY(!tables()->loading());
        fail(u"bills/getbill/*"_s, 502);
        if (!arrived) fail(tablesPath, 502);
        m_window->tap(u"Try again"_s);
        QTRY_VERIFY(m_window->isFree());
        QCOMPARE(m_server.requests(finalizePath(1)), 1); // nothing is known, so nothing is sent
        m_window->tap(u"Try again"_s);
        if (!arrived) m_window->tap(paid ? u"Settle"_s : u"Request"_s);
        expectEnd(paid);
        QCOMPARE(m_server.requests(finalizePath(1)), arrived ? 1 : 2);
    }

    void aBillThatCostsNothingIsNotLeftInDoubt()
    {
        QList<int> lines;
        for (const KitchenDisplayItem &line : kitchen()->guest(1)->lines())
            lines += line.id;
        QVERIFY(await(UpdateKitchenItemStatus(lines, KitchenStatus::Cancelled)).isDone());
        QJsonObject gift = portions(1);
        gift[u"rate"] = gift[u"total_amount"] = 0;
        QVERIFY(orderElsewhere(1, {gift}));
        QVERIFY(await(restaurantProvider->readAll()));
        fail(finalizePath(1), 0);
        endOrder(false);
        QCOMPARE(tableBills->unconfirmed()->count(), 0);
        QVERIFY(tables()->guest(1)->isBillRequested());
    }

    void whoLeftMeanwhileIsInDoubtNoMore_data()
    {
        QTest::addColumn<bool>("hasPaid");
        QTest::addColumn<QString>("told");
        QTest::newRow("removed") << false << "orderleftunbooked";
        QTest::newRow("paid at the counter") << true << "orderbillrequestsent";
    }
    void whoLeftMeanwhileIsInDoubtNoMore()
    {
        QFETCH(bool, hasPaid);
        QFETCH(QString, told);
        fail(finalizePath(1), hasPaid ? 0 : 502);
        fail(u"bills/getbill/*"_s, 502);
        endOrder(false);
        const QJsonObject session{{"session_id", sessionOf(1)}, {"item_id", sessionOf(1)}, {"paid", true}};
        QVERIFY(hasPaid ? callElsewhere(HttpMethod::put, finalizePath(1), session)
                        : callElsewhere(HttpMethod::delete_, u"pos/guestdelete/1"_s, session));
        m_window->tap(u"Try again"_s);
        QTRY_COMPARE(tableBills->unconfirmed()->count(), 0);
        QTRY_VERIFY(m_window->find(qsTr(told)));
        QTRY_VERIFY(!tables()->guest(1));
        QCOMPARE(m_counter->connections, 0); // nobody is to ask for his money again
    }

    void aRequestLooksWhatAnotherDeviceDidMeanwhile_data()
    {
        QTest::addColumn<bool>("isRemoved");
        QTest::addColumn<QString>("told");
        QTest::newRow("requested it") << false << "orderbillrequested";
        QTest::newRow("removed the guest") << true << "orderguestleft";
    }

    void aRequestLooksWhatAnotherDeviceDidMeanwhile()
    {
        QFETCH(bool, isRemoved);
        QFETCH(QString, told);
        QCoro::Task<void> ending = settleTableBill(1);
        QTRY_VERIFY(m_window->find(u"Request"_s));
        const QJsonObject session{{"session_id", sessionOf(1)}, {"item_id", sessionOf(1)}, {"paid", false}};
        QVERIFY(isRemoved ? callElsewhere(HttpMethod::delete_, u"pos/guestdelete/1"_s, session)
                          : callElsewhere(HttpMethod::put, finalizePath(1), session));
        const int requests = m_server.requests(finalizePath(1));
        const auto isKnown = [] { return !tables()->guest(1) || tables()->guest(1)->isBillRequested(); };
        while (!isKnown())
            QVERIFY(await(tables()->load()));
        m_window->tap(u"Request"_s);
        await(std::move(ending));
        QTRY_VERIFY(m_window->find(qsTr(told)));
        QCOMPARE(m_server.requests(finalizePath(1)), requests);
    }

    void whoLeftAfterHisRequestIsSettledInPlaceOfRemoved()
    {
        endOrder(false);
        QCoro::Task<void> removing = askToRemoveGuest(1);
        m_window->tap(u"Settle Bill"_s);
        m_window->tap(u"Settle"_s);
        await(std::move(removing));
        expectEnd(true);
    }

    void whoHasPaidAPartAtTheCounterOwesTheRest()
    {
        endOrder(false);
        expectEnd(false);
        const KitchenDisplayBill bill = *restaurantProvider->guest(1)->bill;
        QVERIFY(callElsewhere(HttpMethod::post, u"bills/payment/add"_s,
                              {{"payment_mode", 1},
                               {"payment_date", "2024-03-05"},
                               {"payments[0][bill_id]", bill.id},
                               {"payments[0][amount]", 5}}));
        const QString rest = Money::rupees(bill.total() - 5);
        QCoro::Task<void> ending = settleTableBill(1);
        QTRY_VERIFY(m_window->read().contains(u"paid %1 in cash?"_s.arg(rest)));
        m_window->tap(u"Settle"_s);
        await(std::move(ending));
        QTRY_VERIFY(m_window->read().contains(rest + u" in cash is recorded"_s));
    }

    void aRequestWaitsForNoList()
    {
        for (const QString &path : {tablesPath, linesPath})
            m_server.control(u"delay"_s, {{"path", path}, {"ms", 60'000}});
        endOrder(false);
        QVERIFY(tables()->guest(1)->isBillRequested());
        for (const QString &path : {tablesPath, linesPath})
            m_server.control(u"delay"_s, {{"path", path}, {"ms", 0}});
        expectEnd(false);
    }

    void whoChangesAPaymentThatWasBookedIsToldWhatWas_data()
    {
        QTest::addColumn<int>("nextMethod");
        QTest::addColumn<QString>("told");
        QTest::newRow("changed") << int(PaymentMethodResult::Upi)
                                 << "Recorded as you first entered it: Cash ₹150.00";
        QTest::newRow("the same again") << int(PaymentMethodResult::Cash) << QString();
    }

    void whoChangesAPaymentThatWasBookedIsToldWhatWas()
    {
        QFETCH(int, nextMethod);
        endOrder(false);
        expectEnd(false); // the counter's print reads the bill, too
        const QString orderId = restaurantProvider->guest(1)->bill->orderId;
        const double due = restaurantProvider->guest(1)->total();
        const QList<SettlePayment> cash{{PaymentMethodResult::Cash, due}}, next{{nextMethod, due}};
        fail(u"bills/settle/*"_s, 0);
        fail(u"bills/getbill/*"_s, 502);
        QCOMPARE(await(SettleBill({bhojanalay, orderId, cash})).kind, SettleOutcome::Unconfirmed);

        const QSignalSpy toasts(messages.operator->(), &Messages::toast);
        QCOMPARE(await(SettleBill({bhojanalay, orderId, next, {cash}})).kind, SettleOutcome::Settled);
        QTEST(toasts.value(0).value(0).toString(), "told");
    }

    void whatIsFinalWaitsTwentySecondsForTheLists_data()
    {
        QTest::addColumn<bool>("isPaid");
        QTest::addColumn<QString>("told");
        QTest::newRow("cash at the table") << true << "orderamountunknown";
        QTest::newRow("a guest is removed") << false << "floorguestkept";
    }
    void whatIsFinalWaitsTwentySecondsForTheLists()
    {
        QFETCH(bool, isPaid);
        QFETCH(QString, told);
        switchOff(7);
        const int before = m_server.requests(linesPath);
        m_server.control(u"delay"_s, {{"path", linesPath}, {"ms", 60'000}});
        Clock::stopAt(Clock::now());
        const auto run = qScopeGuard(&Clock::run);
        QCoro::Task<void> ending = isPaid ? settleTableBill(1) : askToRemoveGuest(1);
        QTRY_COMPARE(m_server.requests(linesPath), before + 1);
        Clock::stopAt(Clock::now() + 19'999);
        QVERIFY(!QTest::qWaitFor([] { return !openDialogs->waiting(); }, 100));
        Clock::stopAt(Clock::now() + 1);
        await(std::move(ending));
        QVERIFY(!openDialogs->waiting());
        QCOMPARE(messages->snackBar().text, qsTr(told));
        m_server.control(u"delay"_s, {{"path", linesPath}, {"ms", 0}});
    }

    void theQuestionCountsTheDishesThatTheKitchenLoses()
    {
        const auto mark = [](int guest, int line, KitchenStatus status) {
            kitchen()->UpdateKitchenItemStatusLocal({kitchen()->guest(guest)->lines()[line].id}, status);
        };
        const auto warning = [] {
            const auto isFirst = [](const TableGuest &guest) { return guest.id == 1; };
            return withUnservedDishes(u"Paid?"_s, isFirst).section(u' ', 0, 1);
        };
        QCOMPARE(warning(), u"Paid?"_s); // it cooks from paper
        mark(2, 0, KitchenStatus::Cancelled);
        QCOMPARE(warning(), u"Paid?"_s);
        mark(2, 1, KitchenStatus::Preparing);
        QCOMPARE(warning(), u"Paid?\n2 items"_s);
        mark(1, 0, KitchenStatus::Served);
        QCOMPARE(warning(), u"Paid?\n1 item"_s);
        mark(1, 1, KitchenStatus::Cancelled);
        QCOMPARE(warning(), u"Paid?"_s);
    }

    void anUnreadableLineIsInTheTotal()
    {
        const double total = restaurantProvider->guest(1)->total();
        const QJsonArray rate{"data", 0, "tables", 0, "guest", "bill", "items", 0, "rate"};
        m_server.control(u"spoil"_s, {{"path", linesPath}, {"at", rate}, {"value", "dear"}, {"times", 100}});
        QVERIFY(await(kitchen()->load()));
        QCOMPARE(restaurantProvider->guest(1)->lines().size(), 1);
        QCOMPARE(restaurantProvider->guest(1)->total(), total);
        m_window->tap(u"Running Orders"_s);
        QTRY_VERIFY(m_window->find(qsTr("orderlineunread")));
        m_window->keepPicture();
    }
};

QUORVAN_TEST(TableBillsTest)
#include "tst_table_bills.moc"
