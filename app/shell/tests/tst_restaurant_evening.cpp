#include "business/permissions/permission_provider.h"
#include "business/tests/till_settings.h"
#include "core/deployment.h"
#include "core/smart_ssl_override.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "navigation/panel_navigation_provider.h"
#include "paper/tests/receipt_reader.h"
#include "printing/printers/printer_role.h"
#include "printing/printers/saved_printers_store.h"
#include "restaurant/floor/floor_changes.h"
#include "restaurant/order/guest_orders.h"
#include "restaurant/tests/evening.h"
#include "restaurant/tests/staff_window.h"
#include "server/live/chat_user_list_provider.h"
#include "shell/notifications/my_router.h"
#include "stock/menu_labels.h"
#include "stock/stock_list.h"
#include "stock/unit_master_list.h"
#include "testing/fake_network_printer.h"
#include "testing/staff_device.h"

// The cook's client is this program once more, which is told the server in its environment.
static const char *const cooksServer[] = {"serverRoot", "extraCertificateAuthority"};
static constexpr char cookIsIn[] = "the cook is in";
static constexpr int patience = 60'000;

static QString openPages()
{
    QStringList names;
    for (const PanelPage *page : panelNavProvider->stack())
        names += page->name() + page->properties().value(u"guestId"_s).toString();
    return names.join(u' ');
}

static QString linesOnServer(int guest)
{
    if (!await(kitchen()->KitchenDisplayList()) || !kitchen()->guest(guest)) return u"none"_s;
    QStringList parts;
    for (const KitchenDisplayItem &line : kitchen()->guest(guest)->lines())
        parts += u"%1 %2 at %3"_s.arg(line.qty).arg(line.nameWithUnit()).arg(line.rate);
    return parts.join(u", "_s);
}

// Floor, kitchen and masters in the main screen.
class RestaurantEveningTest : public QObject {
    Q_OBJECT

    std::optional<StandInServer> m_server; // none in the cook's client
    std::optional<StaffWindow> m_window;

    bool shows(const QString &text) { return m_window->find(text); }
    void tap(const QString &text) { m_window->tap(text); }
    void type(const QString &text) { m_window->type(text); }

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
        QTRY_VERIFY_WITH_TIMEOUT(chatUserListProvider->isConnected(), patience);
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

    void addGuest(const QString &table, const QString &name)
    {
        m_window->tapBeside(table, u"Add Guest"_s);
        QTRY_VERIFY(shows(u"Guest name (optional)"_s));
        type(name);
        tap(u"Add"_s);
        QTRY_VERIFY(m_window->isFree() && shows(name));
    }

    void sendToKot(const QString &note)
    {
        tap(u"SEND TO KOT"_s);
        QTRY_VERIFY(shows(u"Add Note for Kitchen (optional)"_s));
        type(note);
        m_window->press(Qt::Key_Return);
    }

    void cook()
    {
        QVERIFY(signIn() && beginAgain(true));
        QTRY_VERIFY_WITH_TIMEOUT(shows(u"Nothing to cook"_s) && chatUserListProvider->isConnected(),
                                 patience);
        QVERIFY(shows(qsTr("logout")) && !shows(qsTr("back")));
        QVERIFY(await(kitchen()->KitchenDisplayList()));
        m_window->keepPicture(u"kitchen-empty"_s);
        puts(cookIsIn);
        fflush(stdout);

        const QString card = u"Table 1 • अनिल"_s, poha = u"1 × Poha"_s;
        QTRY_VERIFY_WITH_TIMEOUT(shows(card) && shows(u"no onion"_s) && shows(poha), patience);
        QTRY_VERIFY(shows(u"1 × छोले चावल (Half plate)"_s) && shows(u"1 × छोले चावल (Plate)"_s));
        m_window->tapBeside(poha, u"Move this item on"_s);
        QTRY_COMPARE(kitchenSketch(), u"g1:211 g2:"_s);
        for (const auto &[button, after] :
             {std::pair{u"Start Preparing"_s, u"g1:222 g2:"_s}, {u"Mark Ready"_s, u"g1:333 g2:"_s}}) {
            tap(button);
            QTRY_COMPARE(kitchenSketch(), after);
        }
        tap(u"Mark Served"_s);
        QTRY_VERIFY(shows(u"Nothing to cook"_s));
        QTRY_COMPARE_WITH_TIMEOUT(kitchenSketch(), u"g2:"_s, patience); // the guest has paid
    }

private Q_SLOTS:
    void initTestCase()
    {
        if (!qEnvironmentVariableIsSet(cooksServer[0])) return void(m_server.emplace());
        QVariantMap server;
        for (const char *setting : cooksServer)
            server.insert(QString::fromUtf8(setting), qEnvironmentVariable(setting));
        Deployment::use(server);
        SmartSSLOverride::install();
    }

    void init()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        if (m_server) m_server->control(u"reset"_s);
        m_window.emplace(QSize(1280, 800));
    }

    void cleanup()
    {
        endSession();
        m_window.reset();
        TranslationService::instance().changeLanguage(u"en"_s);
        theme->choose(Theme::Light);
    }

    void waiterAndCook()
    {
        if (!m_server) return cook();

        grant(*m_server, {{bhojanalay, {PermissionProvider::KitchenDisplay}}}); // binds staff devices only
        QProcess cook;
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        for (const char *setting : cooksServer)
            environment.insert(QString::fromUtf8(setting), Deployment::text(QString::fromUtf8(setting)));
        cook.setProcessEnvironment(environment);
        cook.setProcessChannelMode(QProcess::MergedChannels);
        cook.start(QCoreApplication::applicationFilePath(), {u"restaurant_evening"_s, u"waiterAndCook"_s});
        QByteArray cooksWords;
        const auto tellHisSide = qScopeGuard([&] {
            if (QTest::currentTestFailed())
                qInfo("the cook:\n%s", (cooksWords += cook.readAll()).constData());
        });

        arrive();
        TestNetwork network;
        FakeNetworkPrinter tickets(network.address(50)), counter(network.address(51));
        for (const auto &[role, printer] :
             {std::pair{printerRole::kot, &tickets}, {printerRole::counter, &counter}})
            savedPrintersStore->setRolePrinterId(
                role, savedPrintersStore->upsert(SavedPrinter::onNetwork(role, printer->address())).id);
        tap(u"Tables"_s);
        addGuest(u"Table 1"_s, u"अनिल"_s);
        addGuest(u"Table 1"_s, u"Bela"_s);
        tap(u"अनिल"_s);
        QTRY_VERIFY(shows(u"Poha"_s));
        type(u"poh"_s);
        m_window->press(Qt::Key_Return);
        m_window->press(Qt::Key_Return);
        tap(u"Move"_s);
        QTRY_VERIFY(shows(u"Move Item to Another Guest"_s));
        m_window->press(Qt::Key_Return);
        QTRY_VERIFY(m_window->isFree() && guestOrders->hasUnsentLines(2));
        type(u"छोले"_s);
        tap(u"छोले चावल (Half plate)"_s);
        tap(u"छोले चावल (Plate)"_s);
        m_window->press(Qt::Key_Escape);
        m_window->keepPicture(u"floor-and-order"_s);
        QTRY_VERIFY_WITH_TIMEOUT((cooksWords += cook.readAll()).contains(cookIsIn), patience);
        sendToKot(u"no onion"_s);

        QTRY_COMPARE_WITH_TIMEOUT(kitchenSketch(), u"g1:444 g2:"_s, patience); // by the live channel alone
        QVERIFY(shows(u"Served"_s));
        QCOMPARE(linesOnServer(1),
                 u"1 Poha at 40, 1 छोले चावल (Half plate) at 70, 1 छोले चावल (Plate) at 120"_s);
        QTRY_COMPARE(tickets.jobs.size(), 1);
        const QStringList ticket = readReceipt(tickets.jobs[0]).texts();
        QVERIFY(ticket.contains(u"Poha|1") && ticket.contains(u"NOTE: no onion"));

        tap(u"Running Orders"_s);
        m_window->tapBeside(u"Running Orders"_s, u"Request Bill"_s);
        QTRY_COMPARE_WITH_TIMEOUT(counter.jobs.size(), 1, patience);
        QVERIFY(readReceipt(counter.jobs[0]).texts().join(u' ').contains(u"230.00"));
        m_window->keepPicture(u"running"_s);
        m_window->tapBeside(u"Running Orders"_s, u"Settle Bill"_s);
        QTRY_VERIFY(shows(u"Has अनिल at Table 1 paid ₹230.00 in cash?"_s));
        tap(u"Settle"_s);
        QTRY_COMPARE(openPages(), u"BillInvoiceScreen"_s);
        QVERIFY(shows(u"No running orders"_s));

        QTRY_COMPARE_WITH_TIMEOUT(cook.state(), QProcess::NotRunning, patience);
        QVERIFY(cook.exitStatus() == QProcess::NormalExit && cook.exitCode() == 0);
    }

    void fromAnEmptyRestaurantToItsFirstOrder()
    {
        arrive();
        QVERIFY(await(menuLabels->load()));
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
        QTRY_VERIFY(openPages().isEmpty() && unitMasterList->unitList()->count() == 1);

        tap(u"Add Product"_s);
        QTRY_VERIFY(shows(u"Sale price"_s));
        type(u"Thali"_s);
        m_window->press(Qt::Key_Tab);
        m_window->tapBeside(u"Sale price"_s, u"Unit"_s);
        tap(u"Plate"_s);
        QTRY_VERIFY(m_window->activeFocusItem()->property("isOpen") == false);
        tap(u"Sale price"_s);
        type(u"150"_s);
        tap(u"Save"_s);
        QTRY_VERIFY(openPages().isEmpty() && stock->rows().size() == 1);

        tap(u"Product Catalogue"_s);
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
        addGuest(u"Roof"_s, u"Rao"_s);
        tap(u"Rao"_s);
        tap(u"Lunch"_s);
        tap(u"Thali"_s);
        sendToKot({});
        QTRY_VERIFY(shows(u"KOT Sent to Kitchen"_s));
        QCOMPARE(linesOnServer(1), u"1 Thali at 150"_s);
    }

    void thereIsOneOrderPaneAndItGoesWithItsFloor()
    {
        arrive(3, 6, 1);
        tap(u"Tables"_s);
        const auto openGuestAt = [this](const QString &table) { m_window->tapBeside(table, u"Guest - A"_s); };
        m_window->resize(1280, 1000);
        openGuestAt(u"Table 6"_s);
        openGuestAt(u"Table 7"_s);
        openGuestAt(u"Table 7"_s);
        QCOMPARE(openPages(), u"RestroTakeOrder3"_s);

        MyRouter::navigate(u"running_order"_s); // a second floor
        m_window->tapBeside(u"Table 6 • Guest - A"_s, u"Order"_s);
        QCOMPARE(openPages(), u"RestroTable RestroTakeOrder2"_s);
        panelNavProvider->stack().first()->close();
        QCOMPARE(openPages(), QString());
    }

    void inANarrowWindowTheOrderCoversTheFloor()
    {
        speakHindiInTheDark();
        arrive(3, 6, 1);
        QVERIFY(await(RestroTableMerge(5, {1})).isDone());
        tap(qsTr("Tables"));
        m_window->tapBeside(u"Table 7"_s, u"Guest - A"_s);
        tap(u"Poha"_s);
        m_window->keepPicture(u"floor-dark"_s);
        m_window->resize(400, 800);
        QTRY_VERIFY(shows(qsTr("ordersendtokot")) && !shows(qsTr("floorrunning")));
        m_window->press(Qt::Key_Escape);
        QTRY_VERIFY(shows(qsTr("floorrunning")) && shows(qsTr("orderunsent")));
        m_window->keepPicture(u"floor-narrow"_s);
        tap(qsTr("floorasrows"));
        m_window->keepPicture(u"floor-rows"_s);
        QVERIFY(!PrefUtils::getIsGridView());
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
        QTRY_VERIFY(shows(qsTr("kitchenstart")) && !shows(qsTr("retry")));
        m_server.reset();
        QTRY_VERIFY_WITH_TIMEOUT(shows(qsTr("restaurantnotlive")) || shows(qsTr("listnotrefreshed")),
                                 patience);
        QVERIFY(shows(qsTr("retry")) && shows(qsTr("kitchenstart")));
        m_window->keepPicture(u"kitchen-no-server"_s);
        m_window->resize(400, 800);
        m_window->keepPicture(u"kitchen-narrow"_s);
        m_server.emplace();
    }
};

QUORVAN_TEST(RestaurantEveningTest)
#include "tst_restaurant_evening.moc"
