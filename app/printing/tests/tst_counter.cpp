#include "bills/figures/bill_facts.h"
#include "bills/get_bill.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "components/pictures/paper_logo.h"
#include "core/clock.h"
#include "paper/receipts/receipts.h"
#include "printing/bill/invoice_print.h"
#include "printing/tests/print_shop.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include <QSignalSpy>

class CounterTest : public QObject {
    Q_OBJECT

    static constexpr int shop = 1, restaurant = 2; // of the start data
    const QString m_order = u"ORD-000009"_s;
    StandInServer m_server;

    QByteArrayList receipt() const
    {
        const Bill bill = await(getgetbill(m_order)).value();
        const QImage logo = await(paperLogo(BillFacts(bill, BillSettings::current()).logoPath));
        return {receipts::counter({bill, BillSettings::current(), logo, {}})};
    }
    static void assign(const SavedPrinter &printer)
    {
        savedPrintersStore->setRolePrinterId(printerRole::counter, savedPrintersStore->upsert(printer).id);
    }
    static QString prompt(const QString &why)
    {
        return u"Counter printer failed: %1\n\nConnect or select another printer to print this bill."_s.arg(
            why);
    }

private Q_SLOTS:
    void initTestCase()
    {
        QVERIFY(signIn());
        QVERIFY(await(business->MyBusineesList()));
    }

    void init() { business->setSelectedBusiness(restaurant); }

    void itPrintsAfterItsPageHasClosedWhileAnotherBillIsLoaded()
    {
        PrintShop device;
        assign(savePrinter(u"Front"_s, device.front));
        savePrinter(u"Kitchen"_s, device.kitchen);
        rootNavigator->push(u"ComponentGallery"_s);
        InvoicePrint::printRequestedBill(restaurant, m_order);
        rootNavigator->pop();
        QVERIFY(await(getgetbill(2)));

        QTRY_VERIFY_WITH_TIMEOUT(!openDialogs->waiting() && !device.front.jobs.isEmpty(), 20'000);
        QCOMPARE(device.front.jobs, receipt());
        QVERIFY(!aSheetIsOpen());
    }

    void itsBillAndTheSettingsAreReadSideBySide()
    {
        PrintShop device;
        assign(savePrinter(u"Front"_s, device.front));
        const auto hold = [this](int ms) {
            m_server.control(u"delay"_s, {{u"path"_s, u"bills/getbill/*"_s}, {u"ms"_s, ms}});
        };
        hold(60'000);
        const int before = m_server.requests(u"invoice-settings"_s);
        auto job = InvoicePrint::printRequestedBill(restaurant, m_order);
        QTRY_COMPARE(m_server.requests(u"invoice-settings"_s), before + 1);
        hold(0);
        QVERIFY(await(job));
    }

    void theWindowIsCoveredForAShortTimeOnlyAndTheQuestionTakesNoKey()
    {
        PrintShop device;
        assign(savePrinter(u"Front"_s, device.front));
        savePrinter(u"Kitchen"_s, device.kitchen);
        Clock::stopAt(Clock::now());
        std::optional<PrinterTurn> busy(savedPrintersStore->getRolePrinter(printerRole::counter).value());
        auto job = InvoicePrint::printRequestedBill(restaurant, m_order);
        QVERIFY(openDialogs->waiting());
        Clock::stopAt(Clock::now() + 10'000);
        QVERIFY(!openDialogs->waiting());

        device.front.setBehaviour(FakeNetworkPrinter::Refuses);
        busy.reset();
        QVERIFY(device.shows(u"Connect"_s));
        device.window.press(Qt::Key_Return); // of the next guest's dish
        device.window.press(Qt::Key_Space);
        QVERIFY(device.window.find(u"Connect"_s) && !device.window.find(u"Kitchen"_s));
        Clock::run();
        QVERIFY(device.click(u"Connect"_s) && device.click(u"Kitchen"_s));
        QVERIFY(await(job));
        QTRY_COMPARE(device.kitchen.jobs.size(), 1);
    }

    void afterAFailureItPrintsWhereTheUserSays()
    {
        PrintShop device;
        assign(savePrinter(u"Front"_s, device.front));
        savePrinter(u"Kitchen"_s, device.kitchen);
        device.front.setBehaviour(FakeNetworkPrinter::Refuses);
        const int fetches = m_server.requests(u"bills/getbill/"_s + m_order);

        auto job = InvoicePrint::printRequestedBill(restaurant, m_order);
        QVERIFY(device.shows(
            prompt(u"Could not reach printer at %1. It does not answer."_s.arg(device.front.address()))));
        QVERIFY(device.click(u"Connect"_s) && device.click(u"Kitchen"_s));
        QVERIFY(await(job));
        QCOMPARE(m_server.requests(u"bills/getbill/"_s + m_order), fetches + 1);
        QTRY_COMPARE(device.kitchen.jobs.size(), 1);
        QCOMPARE(device.kitchen.jobs, receipt());
    }

    void aPrinterThatIsGoneIsReplacedForTheCounterAlone()
    {
        PrintShop device;
        fakeSpooler().printers = {u"POS-80"_s};
        const SavedPrinter front = savePrinter(u"Front"_s, device.front);
        assign(front);
        savedPrintersStore->setRolePrinterId(printerRole::invoice, front.id);
        device.front.setBehaviour(FakeNetworkPrinter::Refuses);
        auto job = InvoicePrint::printRequestedBill(restaurant, m_order);
        for (const char *text : {"Connect", "Connect another printer", "USB Thermal Printer",
                                 "Scan USB Printers", "POS-80", "Continue with POS-80"})
            QVERIFY2(device.click(QString::fromLatin1(text)), text);
        QVERIFY(await(job));
        QCOMPARE(fakeSpooler().jobs.size(), 1);
        QCOMPARE(savedPrintersStore->getRolePrinter(printerRole::counter).value().name, u"POS-80"_s);
        QCOMPARE(savedPrintersStore->getRolePrinterId(printerRole::invoice), front.id);
    }

    void itNeverPrintsWithoutTheShopsSettings()
    {
        PrintShop device;
        assign(savePrinter(u"Front"_s, device.front));
        tillSettings->posSettings()->clear(); // as after the start
        m_server.control(u"fail"_s, {{u"path"_s, u"pos_settings"_s}, {u"status"_s, 502}, {u"times"_s, 1}});
        auto job = InvoicePrint::printRequestedBill(restaurant, m_order);
        QTRY_VERIFY_WITH_TIMEOUT(aSheetIsOpen(), 20'000);
        QVERIFY(device.shows(BillSettings::failure()));
        QVERIFY(device.click(u"Retry"_s));
        QVERIFY(await(job));
        QTRY_COMPARE(device.front.jobs, receipt());
    }

    // Nobody is led to another printer, which would then print the bills of all tables.
    void aBillWhoseAnswerIsLostIsReadAgain()
    {
        PrintShop device;
        assign(savePrinter(u"Front"_s, device.front));
        savePrinter(u"Kitchen"_s, device.kitchen);
        const auto loseAnswers = [this](int times) {
            m_server.control(u"fail"_s,
                             {{u"path"_s, u"bills/getbill/*"_s}, {u"status"_s, 0}, {u"times"_s, times}});
        };
        const QSignalSpy said(messages.operator->(), &Messages::toast);
        loseAnswers(1);
        auto job = InvoicePrint::printRequestedBill(restaurant, m_order);
        QTRY_COMPARE_WITH_TIMEOUT(device.front.jobs.size(), 1, 20'000);
        QVERIFY(await(job) && said.isEmpty());

        loseAnswers(2);
        job = InvoicePrint::printRequestedBill(restaurant, m_order);
        QVERIFY(device.shows(u"Could not load bill details for printing."_s));
        QVERIFY(!device.window.find(u"Connect"_s));
        QVERIFY(device.click(u"Retry"_s));
        QVERIFY(await(job));
        QTRY_COMPARE(device.front.jobs.size(), 2);
    }

    void oneAnswerServesAllBillsThatWait()
    {
        PrintShop device;
        savePrinter(u"Front"_s, device.front);
        auto first = InvoicePrint::printRequestedBill(restaurant, m_order);
        auto second = InvoicePrint::printRequestedBill(restaurant, m_order);
        QVERIFY(device.click(u"Connect"_s) && device.click(u"Front"_s));
        QTRY_COMPARE_WITH_TIMEOUT(device.front.jobs.size(), 2, 20'000);
        QVERIFY(await(first) && await(second));
    }

    void aFirstPrinterIsSetUpInTheSettings()
    {
        PrintShop device;
        savedPrintersStore->setRolePrinterId(printerRole::invoice, SavedPrinter::regular().id); // not for it
        fakeSpooler().printers = {u"POS-80"_s};
        auto job = InvoicePrint::printRequestedBill(restaurant, m_order);
        for (const char *text :
             {"Connect", "USB Thermal Printer", "Scan USB Printers", "POS-80", "Continue with POS-80"})
            QVERIFY2(device.click(QString::fromLatin1(text)), text);
        QVERIFY(await(job));
        QCOMPARE(fakeSpooler().jobs.size(), 1);
    }

    void thePromptSaysWhy_data()
    {
        QTest::addColumn<SavedPrinter>("printer");
        QTest::addColumn<QString>("order");
        QTest::addColumn<int>("businessId");
        const auto row = [&](const char *why, const SavedPrinter &printer) {
            QTest::newRow(why) << printer << m_order << int(restaurant);
        };
        row("Printer WiFi IP not set", SavedPrinter::onNetwork("a", {}));
        row("Printer Bluetooth address not set", SavedPrinter::paired("a", {}));
        row("Printer did not connect. Is it on and nearby?", SavedPrinter::paired("a", pairedMac));
        row("Could not print via USB. Check the cable/OTG adapter and that the printer is on.",
            SavedPrinter::installed("gone"));
        QTest::newRow("no such bill") << SavedPrinter::installed("a") << "ORD-999999" << int(restaurant);
        QTest::newRow("another business") << SavedPrinter::installed("a") << m_order << int(shop);
    }

    void thePromptSaysWhy()
    {
        QFETCH(SavedPrinter, printer);
        QFETCH(QString, order);
        QFETCH(int, businessId);
        PrintShop device;
        fakeBluetoothLink().enabled = true;
        assign(printer);
        auto job = InvoicePrint::printRequestedBill(businessId, order);
        const bool loads = order == m_order && businessId == restaurant;
        QVERIFY(device.shows(loads ? prompt(QTest::currentDataTag())
                                   : u"Could not load bill details for printing."_s));
        QVERIFY(!openDialogs->waiting());
        QVERIFY(device.click(u"Not now"_s));
        QVERIFY(!await(job));
    }
};

QUORVAN_TEST(CounterTest)
#include "tst_counter.moc"
