#include "printing/printers/printer_role.h"
#include "receipt/tests/bill_shop.h"
#include "testing/fake_printing.h"

// A bill that its printer doesn't print: each way that the program offers then ends with the bill on paper.
class WaysToPaperTest : public BillShop {
    Q_OBJECT

    const QString m_type = u"WiFi / Network Printer"_s, m_another = u"Connect another printer"_s,
                  m_pages = u"Regular Printer (PDF)"_s;

    void clickAll(const QStringList &texts)
    {
        for (const QString &text : texts)
            click(text);
    }

private Q_SLOTS:
    void init()
    {
        openShop();
        fakeBluetoothLink() = {};
        fakePrintDialog() = {};
    }
    void cleanup()
    {
        closeShop();
        for (const SavedPrinter &printer : savedPrintersStore->getAll())
            savedPrintersStore->remove(printer.id);
        savedPrintersStore->clearRolePrinterId(printerRole::invoice);
    }

    void aBillComesOut_data()
    {
        QTest::addColumn<QString>("roles"); // of the only saved printer
        QTest::addColumn<bool>("isOff");
        QTest::addColumn<QStringList>("inSettings");
        QTest::addColumn<QStringList>("atTheBill");
        QTest::addColumn<QString>("place");
        const QStringList none, print{"Print (F8)", "Yes"}, change{"Print (F8)", "Change Printer & Print"};
        const QString found = m_network.address(51) + ":9100";
        const QStringList connect{m_type, "Scan for Printers", found};
        const QStringList connectInstead{m_type, "Connect Another WiFi Printer", found, "Continue with *"};

        QTest::newRow("it has moved") << "invoice" << true << connect + QStringList{"Yes"} << print << "new";
        QTest::newRow("it has moved, seen at the bill")
            << "invoice" << true << none
            << print + QStringList{"Connect", m_another} + connect + QStringList{"Continue with *"} << "new";
        QTest::newRow("it is the kitchen's")
            << "kot" << false << none << print + QStringList{m_another} + connectInstead << "new";
        QTest::newRow("an office printer, once")
            << "invoice" << false << none << change + QStringList{m_pages} << "pages";
        QTest::newRow("an office printer")
            << "invoice" << false << QStringList{"Regular Printer", "Use"} << print << "pages";
        QTest::newRow("none but an office printer")
            << "" << false << none << print + QStringList{m_pages} << "pages";
        QTest::newRow("none, another") << "" << false << none << change + QStringList{m_pages} << "pages";
        QTest::newRow("a first Bluetooth printer")
            << "" << false << QStringList{"Bluetooth Printer", "Connect Printer", "RPP02N"} << print
            << "bluetooth";
    }
    void aBillComesOut()
    {
        QFETCH(QString, roles);
        QFETCH(bool, isOff);
        QFETCH(QStringList, inSettings);
        QFETCH(QStringList, atTheBill);
        QFETCH(QString, place);
        FakeNetworkPrinter newOne(m_network.address(51));
        fakeBluetoothLink().enabled = true;
        fakeBluetoothLink().paired = {{"RPP02N", "00:11:22:33:44:55"}};
        if (roles.isEmpty())
            savedPrintersStore->remove(savedPrintersStore->getActiveId());
        else
            savedPrintersStore->setRolePrinterId(roles, savedPrintersStore->getActiveId());
        if (isOff) m_printer->setBehaviour(FakeNetworkPrinter::Refuses);

        if (!inSettings.isEmpty()) {
            rootNavigator->push(u"PrinterSettingsScreen"_s);
            if (!isOff && !roles.isEmpty()) QTRY_VERIFY(shows("Active"));
            clickAll(inSettings);
            QTRY_COMPARE(openDialogs->sheets()->rowCount(), 0);
            m_window->press(Qt::Key_Escape);
        }
        open(paid);
        clickAll(atTheBill);
        if (place == u"pages") {
            QTRY_COMPARE(fakePrintDialog().jobs.size(), 1);
            return;
        }
        const auto job = [&] {
            return place == u"new" ? newOne.jobs.value(0) : fakeBluetoothLink().jobs.value(0).bytes;
        };
        QTRY_VERIFY(readReceipt(job()).texts().join(' ').contains("168.00"));
        QVERIFY(m_printer->jobs.isEmpty());
    }
};

QUORVAN_TEST(WaysToPaperTest)
#include "tst_ways_to_paper.moc"
