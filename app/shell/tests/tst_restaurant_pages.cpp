/*
 * Plays a waiter's and a cook's work with taps and keys in a real window, and checks the outcome
 * in that window, in the client's lists and on the test server. init() resets the server and opens
 * the window; arrive() then has to fill the restaurant before it signs in, because the client
 * loads what the server holds at that time. Window and server are optionals, so a test can take
 * either away and build it anew. Language and theme outlive the window, so cleanup() sets them
 * back.
 */
#include "business/tests/till_settings.h"
#include "core/storage/pref_utils.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "navigation/panel_navigation_provider.h"
#include "restaurant/floor/floor_changes.h"
#include "restaurant/order/guest_orders.h"
#include "restaurant/tests/evening.h"
#include "restaurant/tests/staff_window.h"
#include "server/live/chat_user_list_provider.h"
#include "shell/notifications/my_router.h"
#include "stock/menu_labels/menu_labels.h"
#include "stock/stock_list.h"
#include "stock/unit_master_list.h"

// In milliseconds: a minute for sign-in and connection changes, where the five seconds that
// QTRY_VERIFY waits by default may be too short.
static constexpr int patience = 60'000;

// Floor, kitchen and masters in the main screen.
class RestaurantPagesTest : public QObject {
    Q_OBJECT

    std::optional<StandInServer> m_server{std::in_place};
    std::optional<StaffWindow> m_window;

    bool shows(const QString &text) { return m_window->find(text); }
    void tap(const QString &text) { m_window->tap(text); }
    void type(const QString &text) { m_window->type(text); }

    // Call it before arrive(). The window from init() goes first, and the new one is built once
    // language and theme are set, so it starts out with both. From here on qsTr() gives a test the
    // Hindi text to look for.
    void speakHindiInTheDark()
    {
        m_window.reset();
        TranslationService::instance().changeLanguage(u"hi"_s);
        theme->choose(Theme::Dark);
        m_window.emplace(QSize(1280, 800));
    }

    void awaitMainScreen()
    {
        QTRY_VERIFY_WITH_TIMEOUT(business->id() && !shows(qsTr("settingupaccount")), patience);
        business->setSelectedBusiness(bhojanalay);
        QTRY_VERIFY_WITH_TIMEOUT(liveChannel->isConnected(), patience);
    }

    void arrive(int guests = 0, int lines = 0, int requested = 0)
    {
        m_server->control(
            u"fill_restaurant"_s,
            {{"business_id", bhojanalay}, {"tables", guests}, {"lines", lines}, {"requested", requested}});
        QVERIFY(signIn());
        awaitMainScreen();
        QVERIFY(await(tables()->RestroTableList()) && await(stock->load()));
    }

private Q_SLOTS:
    void init()
    {
        // A warning that names a .qml file, such as a binding error, fails the test. Qt Test drops
        // such patterns after each test function, so they are set anew here.
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        m_server->control(u"reset"_s);
        m_window.emplace(QSize(1280, 800));
    }

    void cleanup()
    {
        endSession();
        m_window.reset();
        TranslationService::instance().changeLanguage(u"en"_s);
        theme->choose(Theme::Light);
    }

    void fromAnEmptyRestaurantToItsFirstOrder()
    {
        arrive();
        QVERIFY(await(menuLabels->load()));
        // The loop walks a copy, because rows() may change while a row is being deleted. The lists
        // are loaded again below, so that the client starts from the emptied restaurant.
        for (const RestrotableDatum &table : QList(tables()->rows()))
            QVERIFY(callElsewhere(HttpMethod::delete_, u"pos/table/%1"_s.arg(table.id)));
        for (const MenuListDatum &label : QList(menuLabels->rows()))
            QVERIFY(callElsewhere(HttpMethod::delete_, u"menu_labels/%1"_s.arg(label.id)));
        for (const StockListDatum &dish : QList(stock->rows()))
            m_server->control(u"remove_product"_s, {{"stock_id", dish.stockId}});
        QVERIFY(await(unitMasterList->setUnitMap({})) && await(unitMasterList->load()));
        QVERIFY(await(tables()->load()) && await(menuLabels->load()) && await(stock->load()));

        tap(u"More"_s);
        tap(u"Unit"_s);
        const UniListDatum plate =
            *std::ranges::find(unitMasterList->rows(), u"Plate"_s, &UniListDatum::unitName);
        tap(u"Plate (%1)"_s.arg(plate.unitCode));
        m_window->keepPicture(u"units"_s);
        tap(u"Save"_s);
        QTRY_VERIFY(m_window->openPages().isEmpty() && unitMasterList->unitList()->count() == 1);

        tap(u"Add Product"_s);
        QTRY_VERIFY(shows(u"Sale price"_s));
        type(u"Thali"_s);
        m_window->press(Qt::Key_Tab);
        m_window->tapBeside(u"Sale price"_s, u"Unit"_s);
        tap(u"Plate"_s);
        // The list has to be closed before the next tap. An item without this property gives an
        // invalid QVariant, which does not equal false, so the wait goes on until the right item
        // has the focus.
        QTRY_VERIFY(m_window->activeFocusItem()->property("isOpen") == false);
        tap(u"GST rate"_s);
        tap(u"GST 5%"_s);
        QTRY_VERIFY(m_window->activeFocusItem()->property("isOpen") == false);
        tap(u"Sale price"_s);
        type(u"150"_s);
        tap(u"Save"_s);
        QTRY_VERIFY(m_window->openPages().isEmpty() && stock->rows().size() == 1);

        tap(u"Menu Labels"_s);
        tap(u"Add"_s);
        QTRY_VERIFY(shows(u"Thali"_s));
        type(u"Lunch"_s);
        tap(u"Thali"_s);
        tap(u"Save"_s);
        QTRY_VERIFY(m_window->isFree() && shows(u"Lunch"_s));
        m_window->press(Qt::Key_Escape);

        tap(u"Tables"_s);
        tap(u"Add"_s);
        QTRY_VERIFY(shows(u"Code (optional)"_s));
        // Return leads from one field to the next, and after the last it saves: no Save is tapped
        // here.
        for (const char *value : {"Roof", "R1", "4"}) {
            type(QString::fromUtf8(value));
            m_window->press(Qt::Key_Return);
        }
        QTRY_VERIFY(m_window->isFree() && shows(u"R1 · Seats 4"_s));
        m_window->keepPicture(u"masters"_s);
        m_window->press(Qt::Key_Escape);
        m_window->press(Qt::Key_Escape);

        QVERIFY(saveTillSettings({{PosSettings::PrintKot, false}}));
        tap(u"Tables"_s);
        m_window->addGuest(u"Roof"_s, u"Rao"_s);
        tap(u"Rao"_s);
        tap(u"Lunch"_s);
        tap(u"Thali"_s);
        m_window->sendToKot({});
        QTRY_VERIFY(shows(u"KOT Sent to Kitchen"_s));
        // Read back from the server: the price typed into the product form and the quantity of one
        // from a single tap have both arrived.
        QCOMPARE(linesOnServer(1), u"1 Thali at 150"_s);
    }

    // The number at the end of a page name follows the guest: Table 6 has guest 2, Table 7 guest
    // 3. Three taps leave only RestroTakeOrder3, so a new order replaces the old one, and a second
    // tap on the same guest neither doubles nor closes it.
    void thereIsOneOrderPaneAndItGoesWithItsFloor()
    {
        arrive(3, 6, 1);
        tap(u"Tables"_s);
        const auto openGuestAt = [this](const QString &table) { m_window->tapBeside(table, u"Guest - A"_s); };
        m_window->resize(1280, 1000);
        openGuestAt(u"Table 6"_s);
        openGuestAt(u"Table 7"_s);
        openGuestAt(u"Table 7"_s);
        QCOMPARE(m_window->openPages(), u"RestroTakeOrder3"_s);

        MyRouter::navigate(u"running_order"_s); // a second floor
        m_window->tapBeside(u"Table 6 • Guest - A"_s, u"Order"_s);
        QCOMPARE(m_window->openPages(), u"RestroTable RestroTakeOrder2"_s);
        // Only the floor is closed here; the order opened from it has to go too.
        panelNavProvider->stack().first()->close();
        QCOMPARE(m_window->openPages(), QString());
    }

    void theNextDishIsForTheGuestWhoseOrderIsOpen()
    {
        arrive(2, 4);
        QVERIFY(saveTillSettings({{PosSettings::PrintKot, false}}));
        tap(u"Tables"_s);
        m_window->tapBeside(u"Table 5"_s, u"Guest - A"_s);
        m_window->addGuest(u"Table 5"_s, u"Rao"_s);
        QTRY_COMPARE(m_window->openPages(), u"RestroTakeOrder3"_s);
        // Types without tapping a field first, so it also checks that the open order has the
        // keyboard.
        const auto order = [this](const QString &dish) {
            type(dish);
            m_window->press(Qt::Key_Return);
        };
        order(u"poh"_s);
        QCOMPARE(guestOrders->of(3).lines.size(), 1);

        // Adding a dish to the other guest's order must not move Rao. grabWindow() renders a
        // frame, so the layout is up to date before his place is measured again.
        const auto heightOfRao = [this] { return m_window->find(u"Rao"_s)->mapToScene({}).y(); };
        const double height = heightOfRao();
        guestOrders->changeQty(1, guestOrders->of(3).lines.first().dish, 1);
        m_window->grabWindow();
        QCOMPARE(heightOfRao(), height);

        m_window->tapBeside(u"Tables"_s, u"All Tables"_s);
        tap(u"Rao"_s);
        order(u"dosa"_s);
        QCOMPARE(guestOrders->of(3).lines.size(), 2);
        QCOMPARE(guestOrders->of(1).lines.size(), 1);

        m_window->tapBeside(u"Table 5"_s, u"Guest - A"_s);
        m_window->tapBeside(u"SENT ITEMS"_s, u"Cancel item"_s);
        tap(u"Yes"_s);
        QTRY_VERIFY(m_window->isFree() && kitchenSketch().startsWith(u"g1:51"));
        order(u"dosa"_s);
        QCOMPARE(guestOrders->of(1).lines.size(), 2);
    }

    void inANarrowWindowTheOrderCoversTheFloor()
    {
        speakHindiInTheDark();
        arrive(3, 6, 1);
        QVERIFY(await(RestroTableMerge(5, {1})).isDone());
        tap(qsTr("Tables"));
        m_window->tapBeside(u"Table 7"_s, u"गेस्ट A"_s);
        tap(u"Poha"_s);
        m_window->keepPicture(u"floor-dark"_s);
        m_window->resize(400, 800);
        // At a width of 400 the order hides the floor. Escape uncovers the floor, and the dish
        // tapped before must still count as unsent.
        QTRY_VERIFY(shows(qsTr("ordersendtokot")) && !shows(qsTr("floorrunning")));
        m_window->press(Qt::Key_Escape);
        QTRY_VERIFY(shows(qsTr("floorrunning")) && shows(qsTr("orderunsent")));
        m_window->keepPicture(u"floor-narrow"_s);
        tap(qsTr("floorasrows"));
        m_window->keepPicture(u"floor-rows"_s);
        QVERIFY(!PrefUtils::getIsGridView());
        // The choice is kept in PrefUtils, which cleanup() does not touch, so the test itself goes
        // back to cards for those that follow.
        tap(qsTr("floorascards"));
    }

    void theKitchenTakesItsRoomAndGivesItBack()
    {
        arrive(6, 14);
        for (const auto &[line, status] : {std::pair{1, "2"}, {4, "2"}, {5, "2"}, {7, "3"}})
            QVERIFY(callElsewhere(HttpMethod::put, u"pos/kot/status"_s,
                                  {{"item_ids", QJsonArray{line}}, {"status", status}}));
        tap(u"Kitchen"_s);
        QTRY_VERIFY(shows(u"Start Preparing"_s) && shows(u"Mark Ready"_s) && shows(u"Mark Served"_s));
        QVERIFY(!shows(qsTr("logout")));
        m_window->keepPicture(u"kitchen"_s);
        m_window->press(Qt::Key_Escape);
        QCOMPARE(panelNavProvider->masterPaneWidth(), 0);
    }

    void theKitchenSaysWhenItIsCutOff()
    {
        speakHindiInTheDark();
        arrive(3, 6);
        tap(qsTr("Kitchen"));
        // Retry must be absent while the server is there, or its appearance later would prove
        // nothing.
        QTRY_VERIFY(shows(qsTr("kitchenstart")) && !shows(qsTr("retry")));
        m_server.reset();
        QTRY_VERIFY_WITH_TIMEOUT(shows(qsTr("restaurantnotlive")) || shows(qsTr("listnotrefreshed")),
                                 patience);
        // The orders read before the cut stay on screen.
        QVERIFY(shows(qsTr("retry")) && shows(qsTr("kitchenstart")));
        m_window->keepPicture(u"kitchen-no-server"_s);
        m_window->resize(400, 800);
        m_window->keepPicture(u"kitchen-narrow"_s);
        // init() of the next test calls through m_server, which must not be empty then.
        m_server.emplace();
    }
};

QUORVAN_TEST(RestaurantPagesTest)
#include "tst_restaurant_pages.moc"
