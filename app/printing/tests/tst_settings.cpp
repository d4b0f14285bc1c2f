/*
 * Works the printer settings screen and its sheets with clicks and keys against fake printers, and
 * checks what is then saved, shown and announced. A test makes a PrintShop, opens the screen or a
 * sheet, acts on it, and reads the outcome from the store, the preferences, the window or
 * nextWord(). Answers that come late are staged in two ways: a PrinterTurn makes the network scan
 * wait for a printer, and the slow fakes hold their lists back until an Answer is given. The last
 * test takes the screen and its sheets through a chain of states, each built on the one before.
 */
#include "core/theme.h"
#include "core/translation_service.h"
#include "printing/finding/printer_sheets.h"
#include "printing/jobs/printer_checks.h"
#include "printing/roles/printer_questions.h"
#include "printing/roles/role_printer.h"
#include "printing/settings/printer_settings.h"
#include "printing/settings/test_page.h"
#include "printing/tests/print_shop.h"
#include "testing/kept_pictures.h"
#include <QQuickItem>
#include <QRegularExpression>

// These list nothing, and only once they are let go on.
template <typename List>
static QCoro::Task<List> nothingAfter(Answer go)
{
    // The Answer is taken by value, so the coroutine keeps its own copy while it waits, even if
    // the fake that was asked is gone by then.
    co_await go;
    co_return {};
}

// Holds a sheet in its searching state for as long as the test likes. Only the listing is slow;
// everything else is inherited from FakeSpooler.
struct SlowSpooler : FakeSpooler {
    explicit SlowSpooler(Answer go) : go(go) {}
    QCoro::Task<QStringList> installedPrinters() override { return nothingAfter<QStringList>(go); }
    Answer go;
};

// The same for the paired Bluetooth devices. One Answer can be given to both fakes, so that a
// single give() lets both lists go on.
struct SlowLink : FakeBluetoothLink {
    explicit SlowLink(Answer go) : go(go) {}
    QCoro::Task<QList<Device>> pairedDevices() override { return nothingAfter<QList<Device>>(go); }
    Answer go;
};

class SettingsTest : public QObject {
    Q_OBJECT

    static void open() { rootNavigator->push(u"PrinterSettingsScreen"_s); }

    // Pending events run first, so that what was just opened or resized is laid out before its
    // picture is kept, and warnings from doing so still fall within the test.
    static void look(TestWindow &window, const QString &name)
    {
        QCoreApplication::processEvents();
        window.keepPicture(name);
    }

private Q_SLOTS:
    // A warning that names a .qml file fails the test. Qt Test forgets the pattern after each test
    // function, so it is set here, before every one.
    void init() { QTest::failOnWarning(QRegularExpression(u"\\.qml"_s)); }

    void aPrinterIsFoundGivenARoleRenamedAndRemoved()
    {
        PrintShop device;
        const QString found = u"Network Printer (%1)"_s.arg(device.kitchen.address());
        open();
        QVERIFY(device.click(u"WiFi / Network Printer"_s) && device.click(u"Scan for Printers"_s));
        QVERIFY(device.shows(u"Found Printers · 2 devices"_s) && device.click(found));
        QCOMPARE(nextWord(), found + u" connected!"_s);
        QVERIFY(device.shows(u"Active"_s));
        // The next clicks are meant for the page beneath, so the sheet has to be gone first.
        QTRY_VERIFY(!aSheetIsOpen());

        QVERIFY(device.click(u"Change"_s) && device.shows(u"Select Counter Printer"_s));
        // Return without an arrow key takes the row that has the focus when the sheet opens; here
        // only one printer is saved.
        device.window.press(Qt::Key_Return);
        QCOMPARE(nextWord(), u"Counter printer: "_s + found);

        QVERIFY(device.click(u"Rename Printer"_s) && device.shows(u"Save"_s));
        // The blanks around the name are to be dropped. The next check asks for the printer by its
        // role, which shows that renaming leaves the assignment alone.
        device.enter(u"  Kitchen "_s);
        QTRY_COMPARE(savedPrintersStore->getRolePrinter(printerRole::counter).value().name, u"Kitchen"_s);
        QTRY_VERIFY(!device.window.find(found));

        QVERIFY(device.click(u"Remove"_s));
        QTRY_VERIFY(!device.window.find(u"Saved Printers"_s));
        QVERIFY(savedPrintersStore->getAll().isEmpty());
    }

    void onlySeveralPrintersAreChosenFromAgain()
    {
        PrintShop device;
        const QString hint = u"Resetting will make the screen ask again when printing."_s;
        savePrinter(u"Front"_s, device.front);
        open();
        // With one printer there is nothing to choose from, so the hint is absent. The second is
        // saved while the page is open, and the hint must appear without opening it again.
        QVERIFY(device.shows(u"Printer Assignment"_s) && !device.window.find(hint));
        savePrinter(u"Kitchen"_s, device.kitchen);
        QVERIFY(device.shows(hint));
    }

    void aPrinterHasTheWidthThatIsChosenOnItsCard()
    {
        PrintShop device;
        savePrinter(u"Front"_s, device.front);
        open();
        // Reads the store anew at each call, so the click must have saved the width and not just
        // marked the button.
        const auto isNarrow = [] { return savedPrintersStore->getAll().first().roll == Roll::Mm58; };
        QVERIFY(device.click(u"58 mm"_s) && isNarrow());
        QVERIFY(device.click(u"80 mm"_s) && !isNarrow());
    }

    // Each action here closes a sheet or changes the cards, which could leave the focus on
    // something that is gone. After each one the focus must be on a visible button from which the
    // keyboard can go on.
    void theKeyboardKeepsItsPlace()
    {
        PrintShop device;
        savedPrintersStore->setRolePrinterId(printerRole::kot, savePrinter(u"Front"_s, device.front).id);
        savePrinter(u"Kitchen"_s, device.kitchen);
        open();
        QVERIFY(device.shows(u"Active"_s));
        // The text of the item that has the focus, or an empty string when there is none or it is
        // hidden. A lost focus therefore fails the comparisons below.
        const auto place = [&] {
            const QQuickItem *item = device.window.activeFocusItem();
            return item && item->isVisible() ? item->property("text").toString() : QString();
        };
        // Tabs onward from the present place to the first button with this text, then presses
        // Return. Several cards may have the same button, so which one is reached depends on where
        // the focus was. The limit of 30 ends the search when there is no such button.
        const auto work = [&](const QString &button) {
            for (int tabs = 0; tabs < 30 && place() != button; ++tabs)
                device.window.press(Qt::Key_Tab);
            device.window.press(Qt::Key_Return);
        };
        const QString pencil = u"Rename Printer"_s;
        work(pencil);
        QVERIFY(device.shows(u"Save"_s));
        device.enter(u"Till"_s);
        // The name of the first printer changed, so the pencil that was reached was the one on
        // Front's card.
        QTRY_COMPARE(savedPrintersStore->getAll().first().name, u"Till"_s);
        QTRY_COMPARE(place(), pencil);

        work(u"Use"_s);
        QCOMPARE(nextWord(), u"Till is now active."_s);
        QVERIFY(device.click(u"No"_s)); // it doesn't get the bills
        QTRY_COMPARE(place(), pencil);

        // The KOT role was given to Front at the start, so there is an assignment to reset. The
        // focus is expected on Change afterwards, not on the button that was pressed.
        work(u"Reset"_s);
        QCOMPARE(nextWord(), u"KOT printer reset"_s);
        QCOMPARE(place(), u"Change"_s);

        // Removing takes the whole card away along with the focused button. One printer is left,
        // so the pencil can only be the one on its card.
        work(u"Remove"_s);
        QCOMPARE(savedPrintersStore->getAll().size(), 1);
        QCOMPARE(place(), pencil);
    }

    void aPrinterThatAnswersLateTakesNoChoiceAway()
    {
        PrintShop device;
        const FakeNetworkPrinter late(device.network.address(60));
        const auto row = [](const FakeNetworkPrinter &fake) {
            return u"Network Printer (%1)"_s.arg(fake.address());
        };
        // Both turns are taken before the sheet starts its scan, so that only Front can answer at
        // first. They are optionals so that each can be ended in mid-test, which fixes the order
        // of the answers: Front, Kitchen, late.
        std::optional<PrinterTurn> second(SavedPrinter::onNetwork({}, device.kitchen.address()));
        std::optional<PrinterTurn> third(SavedPrinter::onNetwork({}, late.address()));
        auto choice = showKOTChoosePrinterTypeSheet();
        QVERIFY(device.click(u"WiFi / Network Printer"_s) && device.shows(row(device.front)));
        second.reset();
        QVERIFY(device.shows(row(device.kitchen)));
        // Moves the choice from Front to Kitchen. The third row then arrives, and Return must
        // still take Kitchen: a list rebuilt from scratch would have put the choice back to its
        // start.
        device.window.press(Qt::Key_Down);
        third.reset();
        QVERIFY(device.shows(row(late)));
        device.window.press(Qt::Key_Return);
        // The sheet's task has been running since it was opened and ends only with a choice, so it
        // is awaited after the keys and not before.
        QVERIFY(await(choice));
        QCOMPARE(savedPrintersStore->getActive().value().ip, device.kitchen.address());
    }

    void aTypedAddressIsTriedBeforeItIsSaved()
    {
        PrintShop device;
        printerPreferences::setType(printerType::wifi);
        open();
        // Host 41 is expected to be out of reach and 40 to answer, so the store holds no printer
        // after the first round and one after the second.
        for (const int host : {41, 40}) {
            QVERIFY(device.click(u"Scan for Printers"_s) && device.click(u"Enter IP Manually"_s));
            QVERIFY(device.shows(u"Enter Printer IP Address"_s));
            // An empty entry brings a notice but leaves the sheet open: the address is entered
            // next without another click.
            device.enter({});
            QCOMPARE(nextWord(), u"Please enter an IP address"_s);
            device.enter(device.network.address(host));
            QVERIFY(nextWord().startsWith(host == 40 ? u"WiFi Printer (" : u"Could not reach printer at "));
            QCOMPARE(savedPrintersStore->getAll().size(), int(host == 40));
        }
        QVERIFY(device.shows(u"Active"_s));
    }

    void onlyAPrinterThatAnswersBecomesActive()
    {
        PrintShop device;
        const SavedPrinter front = savePrinter(u"Front"_s, device.front);
        const SavedPrinter kitchen = savePrinter(u"Kitchen"_s, device.kitchen);
        // Front is off before the settings are made. Kitchen was saved last and is the active one,
        // but it counts as live only once it has answered, hence the empty id at first.
        device.front.setBehaviour(FakeNetworkPrinter::Refuses);
        PrinterSettings settings;
        QCOMPARE(settings.savedPrinters()->count(), 2);
        QCOMPARE(settings.active()->liveId(), QString());
        QTRY_COMPARE(settings.active()->liveId(), kitchen.id);

        // A printer that cannot be reached must not push out the one that works. The same call
        // succeeds further down, once Front prints again.
        settings.use(front);
        QVERIFY(nextWord().startsWith(u"Could not reach Front."));
        QCOMPARE(settings.active()->liveId(), kitchen.id);

        device.front.setBehaviour(FakeNetworkPrinter::Prints);
        settings.use(front);
        QCOMPARE(nextWord(), u"Front is now active."_s);
        QCOMPARE(settings.active()->liveId(), front.id);
        QCOMPARE(printerPreferences::ip(), front.ip);
    }

    void aScanReconnectsTheActivePrinter()
    {
        PrintShop device;
        savePrinter(u"Front"_s, device.front);
        // The page opens while the printer is off, so the later notice can only come from the scan
        // that finds it again.
        device.front.setBehaviour(FakeNetworkPrinter::Refuses);
        open();
        QVERIFY(device.click(u"Auto Print"_s));
        QVERIFY(!printerPreferences::autoPrint());
        device.front.setBehaviour(FakeNetworkPrinter::Prints);
        QVERIFY(device.click(u"Scan for Printers"_s));
        QCOMPARE(nextWord(), u"Auto-connected to Front"_s);
        QVERIFY(device.shows(u"Connected"_s));
    }

    void bluetoothIsSpokenOfWhereThereIsSome()
    {
        PrintShop device;
        printerPreferences::setType(printerType::bluetooth);
        open();
        QVERIFY(device.shows(u"Bluetooth Printer"_s) && device.shows(u"Please turn on Bluetooth"_s));
        fakeBluetoothLink().enabled = true;
        // The signal is sent by hand, as if the user had come back to the application; that is
        // when the page looks at Bluetooth again.
        Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationActive); // back from the system's settings
        QTRY_VERIFY(!device.window.find(u"Please turn on Bluetooth"_s));
        // Now the device has no Bluetooth at all, though it is still the preferred type. The page
        // must drop that choice with its section and ask for another.
        fakeBluetoothLink().isThere = false;
        Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationActive);
        QTRY_VERIFY(!device.window.find(u"Bluetooth Printer"_s) && !device.window.find(u"Connect Printer"_s));
        QVERIFY(device.shows(u"Choose above how your printer is connected."_s));
    }

    void whatWasPairedInTheSystemsSettingsIsFound()
    {
        PrintShop device;
        Util::showAdaptiveSheet(u"PrinterListSheet"_s);
        QVERIFY(device.shows(u"No Printer Found"_s) && device.click(u"Open Bluetooth Settings"_s));
        // The sheet has already come up empty, so the device can only appear if returning to the
        // application makes it list again.
        fakeBluetoothLink().paired = {{u"RPP02N"_s, pairedMac}};
        Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationActive); // back from there
        QVERIFY(device.shows(u"RPP02N"_s));
    }

    void theTestPageHasTheChosenSize()
    {
        PrintShop device;
        open();
        QVERIFY(device.click(u"Regular Printer"_s) && device.click(u"A5"_s) && device.click(u"Test Print"_s));
        QTRY_COMPARE(fakePrintDialog().jobs.size(), 1);
        QCOMPARE(fakePrintDialog().pageSize.id(), QPageSize::A5);
        // The outcome is set for the next job. A job that broke off may have left paper behind, so
        // the notice must not claim that nothing was printed.
        fakePrintDialog().outcome = PrintOutcome::BrokeOff;
        QVERIFY(device.click(u"Test Print"_s));
        QCOMPARE(nextWord(), u"The printing broke off; part of the test page may have been printed."_s);
    }

    void aDoubleClickOpensOneDialog()
    {
        PrintShop device;
        // The first call is left running at its dialog while the second is made; the second must
        // end without showing another. The third call, after both have ended, shows that the page
        // can be printed again.
        auto first = printTestPage();
        await(printTestPage());
        await(first);
        QCOMPARE(fakePrintDialog().shown, 1);
        await(printTestPage());
        QCOMPARE(fakePrintDialog().shown, 2);
    }

    void aKitchenPrinterIsConnectedOnTheSpot()
    {
        PrintShop device;
        fakeSpooler().printers = {u"POS-80"_s};
        // Goes through the sheet once and gives the name of the printer that is then active. An
        // empty string means that nothing was chosen, and "no" with a text means that this text
        // could not be clicked. The choice is awaited last, as it waits for the clicks.
        const auto saves = [&](const QStringList &clicks, const QString &typed = {}) {
            auto choice = showKOTChoosePrinterTypeSheet();
            for (const QString &text : clicks)
                if (!device.click(text)) return u"no "_s + text;
            if (!typed.isEmpty() && device.shows(u"Enter Printer IP"_s)) device.enter(typed);
            return await(choice) ? savedPrintersStore->getActive().value().name : QString();
        };
        const QString wifi = u"WiFi / Network Printer"_s, manually = u"Enter IP Manually"_s;
        const QString found = u"Network Printer (%1)"_s.arg(device.kitchen.address());
        QCOMPARE(saves({u"Skip Printing"_s}), QString());
        QCOMPARE(saves({u"USB Thermal Printer"_s, u"POS-80"_s}), u"POS-80"_s);
        QCOMPARE(saves({wifi, found}), found);
        QCOMPARE(saves({wifi, manually}, device.front.address()),
                 u"WiFi Printer (%1)"_s.arg(device.front.address()));
        // From here on Front is known by a name of its own. Both the scan and the typed address
        // must lead to that saved printer and keep its name, not add a second one.
        savedPrintersStore->rename(savedPrintersStore->getActiveId(), u"Counter"_s);
        QCOMPARE(saves({wifi, u"Counter"_s}), u"Counter"_s);
        QCOMPARE(saves({wifi, manually}, device.front.address()), u"Counter"_s);
        // Names under .invalid are reserved and never resolve, so this fails on any network.
        QCOMPARE(saves({wifi, manually}, u"nobody.invalid"_s), QString());
        QCOMPARE(nextWord(), u"Could not reach nobody.invalid:9100 — check IP & WiFi"_s);
    }

    void everySheetOpensWithoutAWarning_data()
    {
        QTest::addColumn<QSize>("size");
        QTest::addColumn<bool>("isDarkAndHindi");
        QTest::newRow("wide") << QSize(1280, 720) << false;
        QTest::newRow("narrow") << QSize(400, 720) << true;
        // The two rows above already cover both sizes, themes and languages. The other pairings
        // matter only to someone who looks at the pictures.
        if (!arePicturesKept()) return;
        QTest::newRow("wide dark") << QSize(1280, 720) << true;
        QTest::newRow("narrow light") << QSize(400, 720) << false;
    }

    void everySheetOpensWithoutAWarning()
    {
        QFETCH(QSize, size);
        QFETCH(bool, isDarkAndHindi);
        // Theme and language are set before the window is made, so that everything in it starts
        // out with them.
        PrefUtils::setTheme(isDarkAndHindi);
        theme->applyStored();
        TranslationService::instance().changeLanguage(isDarkAndHindi ? u"hi"_s : u"en"_s);
        PrintShop device(size);
        PrinterSettings settings;
        // A QVERIFY that fails in here leaves only this lambda: the test is marked as failed but
        // goes on with the next sheet. Sheets are closed after each picture so that they don't
        // pile up.
        const auto show = [&](const QString &sheet, const QString &state,
                              const QVariantMap &properties = {}) {
            Util::showAdaptiveSheet(sheet, properties);
            QVERIFY(aSheetIsOpen());
            look(device.window, sheet + state);
            openDialogs->closeSheets();
        };
        const auto showSearches = [&](const QString &state) {
            for (const char *sheet :
                 {"InvoiceWifiPickerSheet", "KotWifiScanSheet", "UsbPickerSheet", "PrinterListSheet"})
                show(sheet, state);
            for (const char *sheet : {"WifiDeviceSheet", "UsbDeviceSheet"})
                show(sheet, state, {{u"active"_s, QVariant::fromValue(settings.active())}});
        };
        // The window is made 1200 high for the picture, so that more of the page is on it, and
        // then gets its size back. With properties, the counter's printer is assigned while the
        // page is already open.
        const auto showPage = [&](const QString &state, const QVariantMap &properties = {}) {
            rootNavigator->push(u"PrinterSettingsScreen"_s, properties);
            if (!properties.isEmpty())
                savedPrintersStore->setRolePrinterId(
                    printerRole::counter, SavedPrinter::installed(fakeSpooler().printers.last()).id);
            device.window.resize(size.width(), 1200);
            look(device.window, u"settings"_s + state);
            device.window.resize(size);
            rootNavigator->reset();
        };

        // The number in a picture's name is that of the saved printers: none, then Front, then
        // four with the office printer, the Bluetooth one and the kitchen's.
        showPage(u" 0"_s);
        printerPreferences::setType(printerType::regular);
        showPage(u" pages"_s);
        savePrinter(u"Front"_s, device.front);
        showPage(u" 1"_s);
        fakeSpooler().printers = {u"POS-80"_s, u"Office printer on the first floor, beside the store room"_s};
        fakeBluetoothLink().paired = {{u"RPP02N"_s, pairedMac}};
        savedPrintersStore->upsert(SavedPrinter::installed(fakeSpooler().printers.last()));
        savedPrintersStore->upsert(SavedPrinter::paired(u"RPP02N"_s, pairedMac));
        savedPrintersStore->setRolePrinterId(printerRole::kot, savePrinter(u"किचन"_s, device.kitchen).id);
        showPage(u" 4"_s);
        showPage(u" for the counter"_s, {{u"role"_s, printerRole::counter}});

        await(settings.active()->check());
        showSearches(u" full"_s);
        // Not awaited, as it would wait for a choice that nobody makes here.
        resolveRolePrinter(printerRole::kot, true);
        look(device.window, u"RolePrinterPicker"_s);
        openDialogs->closeSheets();
        offerBillsTo(savedPrintersStore->getAll()[1]);
        look(device.window, u"bills"_s);
        openDialogs->closeSheets();

        // Nothing is installed, paired or answering any more, so the searches end with empty
        // lists.
        fakeSpooler() = {};
        fakeBluetoothLink() = {};
        device.front.setBehaviour(FakeNetworkPrinter::Refuses);
        device.kitchen.setBehaviour(FakeNetworkPrinter::Refuses);
        showSearches(u" empty"_s);
        {
            const PrinterTurn network(
                SavedPrinter::onNetwork({}, device.front.address())); // the scan waits for it
            show(u"WifiDeviceSheet"_s, u" searching"_s,
                 {{u"active"_s, QVariant::fromValue(settings.active())}});
            show(u"InvoiceWifiPickerSheet"_s, u" searching"_s);
            show(u"KotWifiScanSheet"_s, u" searching"_s);
        }
        {
            // The slow fakes stand in only within this block. The lists are let go on before it
            // ends, so that no search is left waiting for an Answer.
            const Answer listed;
            const Replaced spooler(platformServices().spooler, std::make_unique<SlowSpooler>(listed));
            const Replaced link(platformServices().bluetoothLink, std::make_unique<SlowLink>(listed));
            show(u"UsbDeviceSheet"_s, u" searching"_s,
                 {{u"active"_s, QVariant::fromValue(settings.active())}});
            show(u"UsbPickerSheet"_s, u" searching"_s);
            show(u"PrinterListSheet"_s, u" searching"_s);
            listed.give();
        }
        for (const char *sheet : {"PrinterTypeSheet", "KotPrinterTypeSheet", "ManualIpSheet",
                                  "KotAddressSheet", "RenamePrinterSheet"})
            show(sheet, {});
        // Sheets that were closed while searching may have left scans behind. This question gets
        // its turn after them, so waiting for it keeps them from running on past the test; the
        // answer itself doesn't matter.
        await(printerChecks::answersOnNetwork(device.network.address(254))); // behind the scans
    }
};

QUORVAN_TEST(SettingsTest)
#include "tst_settings.moc"
