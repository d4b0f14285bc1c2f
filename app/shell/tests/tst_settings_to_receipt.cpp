#include "bills/bill_list.h"
#include "bills/figures/bill_facts.h"
#include "bills/get_bill.h"
#include "business/tests/till_settings.h"
#include "core/clock.h"
#include "core/pages/pages.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "paper/receipts/receipts.h"
#include "paper/tests/receipt_reader.h"
#include "printing/printers/saved_printers_store.h"
#include "testing/fake_network_printer.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// From the forms for the till and for invoices to the next receipt, in the main screen.
class SettingsToReceiptTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::optional<TestWindow> m_window;
    static constexpr int shop = 1, restaurant = 2; // of the start data

    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text)
    {
        Clock::stopAt(Clock::now() + 1000); // no double click
        QVERIFY2(m_window->click(text), qPrintable(text));
    }
    static QString top() { return panelNavProvider->top() ? panelNavProvider->top()->name() : QString(); }
    void fail(const char *path, int status, int times = 1)
    {
        m_server.control("fail", {{"path", path}, {"status", status}, {"times", times}});
    }
    void delay(const char *path, int ms) { m_server.control("delay", {{"path", path}, {"ms", ms}}); }
    void save(const char *button, const char *path)
    {
        const int before = m_server.requests(path);
        click(button);
        QTRY_VERIFY(m_server.requests(path) == before + 1 && !openDialogs->waiting());
    }
    static InvoiceSettingData stored()
    {
        InvoiceSettings settings;
        await(settings.getinvoiceSettings());
        return settings.data();
    }
    static bool mentions(const QQuickItem *item, const QString &words)
    {
        const auto inChild = [&](const QQuickItem *child) { return mentions(child, words); };
        return item->isVisible() && (item->property("text").toString().contains(words) ||
                                     std::ranges::any_of(item->childItems(), inChild));
    }
    bool mentions(const QString &words) { return mentions(m_window->contentItem(), words); }
    void openReceipt()
    {
        tillSettings->invoiceSettings()->clear();
        panelNavProvider->push(u"BillInvoiceScreen"_s, {{"orderId", "ORD-000002"}});
        QTRY_VERIFY(mentions("11521034000123") && !tillSettings->posSettings()->loading());
    }

private Q_SLOTS:
    void init()
    {
        m_server.control("reset");
        m_window.emplace(QSize(1280, 1400));
        QVERIFY(signIn());
        QTRY_VERIFY_WITH_TIMEOUT(shows("#SKS-4") && !shows("Setting up your account"), 30'000);
    }

    void cleanup()
    {
        endSession();
        m_window.reset();
    }

    void theReceiptFollowsWhatTheServerHas_data()
    {
        QTest::addColumn<QString>("end");
        QTest::addColumn<bool>("isStored");
        QTest::newRow("saved") << "saved" << true;
        QTest::newRow("refused") << "refused" << false;
        QTest::newRow("unanswered") << "unanswered" << true;
        QTest::newRow("left") << "left" << false;
        QTest::newRow("business changed") << "business changed" << true;
    }

    void theReceiptFollowsWhatTheServerHas()
    {
        QFETCH(QString, end);
        QFETCH(bool, isStored);
        const auto showsGst = [] { return tillSettings->posSettings()->isOn(PosSettings::ShowGst); };
        QVERIFY(await(tillSettings->posSettings()->getpossetting()));
        panelNavProvider->push(u"CommonSetting"_s);
        click("GST on the bill");
        click("Terms on the bill");
        QVERIFY(!showsGst());

        if (end == "business changed") {
            delay("pos_settings/bulk", 60'000);
            click("Save Setting");
            QTRY_COMPARE(m_server.requests("pos_settings/bulk"), 1);
            business->setSelectedBusiness(restaurant);
            delay("pos_settings/bulk", 0);
            QTRY_VERIFY(!openDialogs->waiting());
            QVERIFY(!showsGst());
            QVERIFY(await(tillSettings->posSettings()->getpossetting()) && !showsGst());
            business->setSelectedBusiness(shop);
        } else {
            if (end == "refused" || end == "unanswered") fail("pos_settings/bulk", isStored ? 0 : 400);
            if (end != "left") save("Save Setting", "pos_settings/bulk");
            QTRY_COMPARE(top() == "CommonSetting", end != "saved");
            if (end != "saved") {
                QVERIFY(m_window->find("GST on the bill") && Pages::anyHoldsUnsavedInput());
                panelNavProvider->top()->close();
            }
            QTRY_COMPARE(showsGst(), isStored);
        }
        openReceipt();
        QTRY_COMPARE(mentions("Goods once sold"), isStored);

        const std::optional<Bill> bill = await(getgetbill(u"ORD-000002"_s));
        QVERIFY(bill);
        const BillOnPaper paper{
            .bill = *bill, .settings = BillSettings::current(), .logo = {}, .upiLink = {}};
        QCOMPARE(readReceipt(receipts::bill(paper)).texts().join(' ').contains("GST @ "), isStored);
        // The head of a receipt is printed as pictures, which its texts don't hold.
        QCOMPARE(BillFacts(*bill, paper.settings).businessGstNumber, isStored ? "27ABCPS1234F1Z5" : "");
    }

    void aFormOpenedFromTheMenuHasTheKeyboard_data()
    {
        QTest::addColumn<QString>("entry");
        QTest::addColumn<QString>("button");
        QTest::newRow("till") << "Common Settings"
                              << "Save Setting";
        QTest::newRow("invoice") << "Bill Setup"
                                 << "Save Bill Setup";
    }

    void aFormOpenedFromTheMenuHasTheKeyboard()
    {
        QFETCH(QString, entry);
        QFETCH(QString, button);
        click("More");
        QTRY_COMPARE(top(), "PosMoreScreen");
        click(entry);
        QTRY_VERIFY(shows(button));
        m_window->press(Qt::Key_Space);
        QTRY_VERIFY(Pages::anyHoldsUnsavedInput());
    }

    void whatWasNotLoadedCanNotBeSaved_data()
    {
        QTest::addColumn<QString>("page");
        QTest::addColumn<QByteArray>("path");
        QTest::addColumn<QString>("button");
        QTest::newRow("till") << "CommonSetting" << QByteArray("pos_settings") << "Save Setting";
        QTest::newRow("invoice") << "InvoiceSetup" << QByteArray("invoice-settings") << "Save Bill Setup";
    }

    void whatWasNotLoadedCanNotBeSaved()
    {
        QFETCH(QString, page);
        QFETCH(QByteArray, path);
        QFETCH(QString, button);
        QVERIFY(await(tillSettings->posSettings()->getpossetting()));
        QVERIFY(await(tillSettings->invoiceSettings()->getinvoiceSettings()));
        fail(path.constData(), 500);
        panelNavProvider->push(page);
        QTRY_VERIFY(shows("Retry"));
        QVERIFY(!shows(button) && !shows("No settings found"));
        click("Retry");
        QTRY_VERIFY(shows(button));
    }

    void theEditsOfAnInvoiceOutlastARefusalAndReachTheReceipt()
    {
        QVERIFY(saveTillSettings({{PosSettings::ShowTerms, true}}));
        const InvoiceSettingData before = stored();
        panelNavProvider->push(u"InvoiceSetup"_s);
        click("Show shop logo");
        QVERIFY(shows("The number can be set only before the first bill."));
        click("Add a legal detail");
        m_window->type("PAN");
        m_window->press(Qt::Key_Return);
        m_window->type("AB12");
        click("Add a legal detail");

        for (const bool keeps : {false, true}) {
            click("Edit terms and conditions");
            click("Add term");
            m_window->type(keeps ? " No credit " : "Dropped");
            m_window->press(Qt::Key_Return); // a blank row more
            keeps ? click("Save") : m_window->press(Qt::Key_Escape);
            QTRY_COMPARE(openDialogs->sheets()->rowCount(), 0);
            QTRY_VERIFY(!shows("Add term"));
        }

        fail("invoice-settings/upsert", 400);
        save("Save Bill Setup", "invoice-settings/upsert");
        QVERIFY(await(tillSettings->invoiceSettings()->getinvoiceSettings()));
        QCOMPARE(top(), "InvoiceSetup");
        save("Save Bill Setup", "invoice-settings/upsert");
        QTRY_VERIFY(top() != "InvoiceSetup");

        InvoiceSettingData expected = before;
        expected.showShopLogo = false;
        expected.termsConditions += "No credit";
        expected.otherLegalDetails += {OtherLegalDetail{{}, "PAN", "AB12"}, OtherLegalDetail()};
        const InvoiceSettingData after = stored();
        expected.saleCounter = after.saleCounter;
        QCOMPARE(after.termsConditions, expected.termsConditions);
        QVERIFY(after == expected);
        openReceipt();
        QTRY_VERIFY(mentions("No credit") && mentions("AB12"));
    }

    void aBusinessWithoutSettingsPrintsAndMakesItsFirst_data()
    {
        QTest::addColumn<int>("status");
        QTest::newRow("200") << 200;
        QTest::newRow("404") << 404;
    }

    void aBusinessWithoutSettingsPrintsAndMakesItsFirst()
    {
        QFETCH(int, status);
        const auto refuse = [&](const char *path, int times) {
            const QJsonObject body{{"success", false}, {"message", "Invoice settings not found"}};
            m_server.control("fail", {{"path", path}, {"status", status}, {"body", body}, {"times", times}});
        };
        const TestNetwork network;
        const FakeNetworkPrinter printer(network.address(50));
        savedPrintersStore->upsert(SavedPrinter::onNetwork("Counter", printer.address()));
        refuse("pos_settings", 1000);
        refuse("invoice-settings", 1000);
        tillSettings->posSettings()->clear();
        tillSettings->invoiceSettings()->clear();
        const auto print = [&] {
            panelNavProvider->push(u"BillInvoiceScreen"_s, {{"orderId", "ORD-000002"}});
            click("Print (F8)");
            click("Yes");
        };
        print();
        QTRY_COMPARE(printer.jobs.size(), 1);
        QVERIFY(readReceipt(printer.jobs[0]).texts().join(' ').contains("SKS-1"));

        const auto writeFirst = [&](const QString &number) {
            panelNavProvider->push(u"InvoiceSetup"_s);
            click("Add a legal detail");
            m_window->type("PAN");
            m_window->press(Qt::Key_Return);
            m_window->type(number);
        };
        writeFirst("LATE1");
        refuse("invoice-settings", 0); // another till has made them
        click("Save Bill Setup");
        QTRY_VERIFY(!openDialogs->waiting() && shows("FSSAI") && !shows("LATE1"));
        QCOMPARE(m_server.requests("invoice-settings/upsert"), 0);
        panelNavProvider->top()->close();

        refuse("invoice-settings", 1000);
        writeFirst("AB12");
        refuse("invoice-settings", 0);
        refuse("invoice-settings", 1); // there are none until they are saved
        save("Save Bill Setup", "invoice-settings/upsert");
        QTRY_COMPARE(top(), "BillInvoiceScreen");
        QTRY_VERIFY(mentions("AB12"));
        print();
        QTRY_COMPARE(printer.jobs.size(), 2);
        QVERIFY(printer.jobs[0] != printer.jobs[1]); // the head is printed as a picture
    }

    void exactlyTheDeletedRowsGo_data()
    {
        QTest::addColumn<bool>("changesBusiness");
        QTest::newRow("the answer is lost") << false;
        QTest::newRow("the business is changed meanwhile") << true;
    }

    void exactlyTheDeletedRowsGo()
    {
        QFETCH(bool, changesBusiness);
        const InvoiceSettingData before = stored();
        click("More");
        QTRY_COMPARE(top(), "PosMoreScreen");
        click("Bill Setup");
        for (const char *label : {"PAN", "Gone"}) {
            click("Add a legal detail");
            m_window->type(label);
        }
        const auto deleteRow = [this](int tabsToItsBin) {
            while (tabsToItsBin--)
                m_window->press(Qt::Key_Tab);
            m_window->press(Qt::Key_Space);
        };
        deleteRow(2);
        click("FSSAI");
        deleteRow(2);
        click("Edit terms and conditions");
        click("Add term");
        m_window->type("No credit");
        click(before.termsConditions.first());
        deleteRow(1);
        click("Save");
        QTRY_VERIFY(!shows("Add term"));

        if (changesBusiness) {
            delay("invoice-settings/upsert", 60'000);
            click("Save Bill Setup");
            QTRY_COMPARE(m_server.requests("invoice-settings/upsert"), 1);
            business->setSelectedBusiness(restaurant);
            delay("invoice-settings/upsert", 0);
            QTRY_VERIFY(!openDialogs->waiting() && !shows("Save Bill Setup"));
            QCOMPARE(stored().otherLegalDetails.value(0).label, "FSSAI");
            business->setSelectedBusiness(shop);
        } else {
            fail("invoice-settings/upsert", 0);
            save("Save Bill Setup", "invoice-settings/upsert");
            QVERIFY(shows("PAN") && Pages::anyHoldsUnsavedInput());
        }
        const InvoiceSettingData after = stored();
        QCOMPARE(after.termsConditions, before.termsConditions.mid(1) << "No credit");
        QCOMPARE(after.otherLegalDetails.size(), 1);
        QCOMPARE(after.otherLegalDetails[0].label, "PAN");
    }

    void theFirstNumberIsOpenOnlyWhenThereIsKnownToBeNoBill()
    {
        m_server.control("business_status", {{"business_id", 3}, {"status", 1}});
        QVERIFY(await(business->MyBusineesList()));
        fail("bills", 500, 1000);
        business->setSelectedBusiness(3);
        panelNavProvider->push(u"InvoiceSetup"_s);
        QTRY_VERIFY(
            shows("The number can't be changed now: the bills could not be loaded. Try again later."));
        const auto isOpen = [this] { return shows("Bill No.") && m_window->find("Bill No.")->isEnabled(); };
        QVERIFY(!isOpen());

        fail("bills", 500, 0);
        QVERIFY(await(billList->load()));
        QTRY_VERIFY(isOpen());
        click("Bill No.");
        m_window->type("0x5"); // after the 1 that stands there
        save("Save Bill Setup", "invoice-settings/upsert");
        QCOMPARE(stored().saleInvoiceCounter, 105);
    }
};

QUORVAN_TEST(SettingsToReceiptTest)
#include "tst_settings_to_receipt.moc"
