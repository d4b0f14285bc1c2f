/*
 * Lists the requests of a restaurant about tables, guests, kitchen orders and settling, and hands
 * them to tell() and tryOut() of OddReplies. Many of them use up what they work on: a guest can be
 * deleted or finalized once. So initTestCase() has the server fill the restaurant in proportion to
 * the number of seeds, and nextGuest() moves forward through the guests without returning to one.
 * Stock, tables and kitchen must be loaded before the rows run, as the steps read them directly.
 */
#include "restaurant/floor/floor_changes.h"
#include "restaurant/kitchen/kitchen_changes.h"
#include "restaurant/masters/table_changes.h"
#include "restaurant/order/guest_orders.h"
#include "restaurant/order/send_kot.h"
#include "restaurant/settling/kitchen_settle_bill.h"
#include "restaurant/settling/settle_bill.h"
#include "restaurant/tests/evening.h"
#include "shell/tests/odd_replies.h"
#include "stock/stock_list.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// What a restaurant asks the server, and gets odd replies to.
class OddRestaurantTest : public OddReplies {
    Q_OBJECT

    int m_guest = 0;

    // The next one who has not asked for his bill, and for whom nothing was done here.
    TableGuest nextGuest()
    {
        // Moves past the guest handed out last. After guest 5 the search starts at 6; if 6 has
        // asked for the bill, 7 is returned and remembered. The first match in table order wins,
        // so a lower ID further down the rows is passed over for good.
        ++m_guest;
        for (const RestrotableDatum &table : tables()->rows())
            for (const TableGuest &guest : table.guests)
                if (guest.id >= m_guest && !guest.isBillRequested()) {
                    m_guest = guest.id;
                    return guest;
                }
        // With nobody left this is a default guest, which the callers do not tell from a real one;
        // initTestCase() has to provide enough.
        return {};
    }

    void order()
    {
        const int guest = nextGuest().id;
        // Takes the first dish whose iskotAllow is 1. The loaded stock has to hold one, since the
        // iterator is used directly.
        const auto dish = std::ranges::find(stock->rows(), 1, &StockListDatum::iskotAllow);
        guestOrders->changeQty(guest, {.stockId = dish->stockId, .unitId = dish->baseUnit()->unitId}, 1);
        sendKOT(guest, u"spicy"_s);
    }

    static void settleNext()
    {
        QVERIFY(pending()->count());
        // A copy, because settling may change the list it comes from. The bill is paid in one sum,
        // its whole balance.
        const SettlementBill bill = pending()->rows().first();
        SettleBill({bhojanalay, bill.orderId, {{1, bill.balanceDueValue}}});
    }

public:
    OddRestaurantTest() : OddReplies(Restaurant) {}

private Q_SLOTS:
    void initTestCase()
    {
        // Twelve tables for each seed: 3 seeds would give 36 tables and 108 lines, with 12 guests
        // asking for the bill and thus of no use to nextGuest().
        const int busy = 12 * int(seeds().size());
        // Filled before arrive(), so that the app finds the full restaurant at its first reading.
        m_server.control(
            "fill_restaurant",
            {{"business_id", bhojanalay}, {"tables", busy}, {"lines", 3 * busy}, {"requested", busy / 3}});
        arrive();
        // Selected before the three loads, which are meant to fetch this restaurant's data.
        business->setSelectedBusiness(bhojanalay);
        QVERIFY(await(stock->load()) && await(tables()->load()) && await(kitchen()->load()));
        // Seats guest after guest without filling up, however often the pos/guest row runs. It is
        // created last so that longTable() finds it at the end of the rows.
        QVERIFY(
            await(RestroTableCreate({.tableName = u"Long table"_s, .tableCode = u"LONG"_s, .capacity = 9999}))
                .isDone());
    }
    void cleanup() { closeAll(); }

    void anOddReplyDoesNoHarm_data()
    {
        const auto floor = page("RestroTable"), cooking = page("KitchenDisplayScreen"),
                   masters = page("RestroTableAdd"), settling = page("SettleAmount");
        // Looked up at each call, not once: other rows create a table or delete the last one, so
        // the end of the list moves.
        const auto longTable = [] { return tables()->rows().last().id; };
        tell({
            {"J GET pos/tablelist", floor},
            {"J GET pos/kot/kitchen-display", cooking},
            {"J POST pos/table", masters,
             [] { RestroTableCreate({.tableName = u"Terrace"_s, .capacity = 4}); }},
            {"J PUT pos/table/{table id}", masters,
             [=] { RestroTableCreate({.id = longTable(), .tableName = u"Terrace"_s, .capacity = 4}); }},
            {"J DELETE pos/table/{table id}", masters, [=] { RestroDeleteTable(longTable()); }},
            {"J POST pos/table/merge", floor, [] { RestroTableMerge(1, {2, 3}); }},
            {"M POST pos/table/unmerge", floor, [] { RestroTableUnmerge({2, 3}); }},
            {"J POST pos/guest", floor, [=] { RestroAddGuest(longTable(), 1); }},
            {"J DELETE pos/guestdelete/{guest id}", floor,
             [this] {
                 // Kept in a variable because ID and session must belong to one guest; a second
                 // call of nextGuest() would bring another.
                 const TableGuest guest = nextGuest();
                 RestroDeleteGuest(guest.id, guest.sessionId);
             }},
            {"J POST pos/kot", floor, [this] { order(); }},
            {"J PUT pos/kot/status", cooking,
             [this] {
                 // A guest without lines gives a default line here, not an access out of bounds.
                 UpdateKitchenItemStatus({nextGuest().lines().value(0).id}, KitchenStatus::Preparing);
             }},
            {"J PUT pos/kot/session/{session id}/finalize", floor,
             [this] {
                 const TableGuest guest = nextGuest();
                 // The last argument alternates with the ID: guest 7 passes 1, guest 8 passes 0.
                 Kitchensettlebill(guest.id, guest.sessionId, guest.id % 2);
             }},
            {"J GET bills/pending-settlement", settling},
            {"J PUT bills/settle/{order_id}", settling, [] { settleNext(); }},
        });
    }
    void anOddReplyDoesNoHarm() { tryOut(); }
};

QUORVAN_TEST(OddRestaurantTest)
#include "tst_odd_restaurant.moc"
