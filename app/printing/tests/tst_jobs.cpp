#include "printing/bill/outcome_words.h"
#include "printing/jobs/print_queue.h"
#include "printing/jobs/printer_checks.h"
#include "printing/jobs/wifi_printer_auto_connect.h"
#include "printing/tests/print_shop.h"
#include <QThread>

class JobsTest : public QObject {
    Q_OBJECT

    TestNetwork m_network;

    static QCoro::Task<PrintJob> print(const FakeNetworkPrinter &fake, const QByteArray &bytes)
    {
        return printQueue::print({SavedPrinter::onNetwork({}, fake.address()), [bytes] {
                                      return QThread::currentThread() == qApp->thread() ? "UI thread" : bytes;
                                  }});
    }

private Q_SLOTS:
    void jobsAndChecksOfOnePrinterFollowEachOther()
    {
        FakeNetworkPrinter printer(m_network.address(1));
        const QByteArray large(2'000'000, 'a');
        auto first = print(printer, large);
        auto check = printerChecks::answersOnNetwork(printer.address());
        auto second = print(printer, "b");
        QVERIFY(await(check));
        QVERIFY(first.isReady());
        QCOMPARE(await(second).outcome, PrintJob::HandedOver);
        QTRY_COMPARE(printer.jobs.size(), 2);
        QVERIFY(printer.jobs == (QByteArrayList{large, "b"}));
    }

    void aFailureSaysWhetherSomethingHasLeft_data()
    {
        QTest::addColumn<FakeNetworkPrinter::Behaviour>("behaviour");
        QTest::addColumn<int>("size");
        QTest::addColumn<PrintJob::Outcome>("outcome");
        QTest::newRow("refuses") << FakeNetworkPrinter::Refuses << 100 << PrintJob::NotSent;
        QTest::newRow("dies halfway") << FakeNetworkPrinter::DiesHalfway << 8'000'000 << PrintJob::BrokeOff;
        QTest::newRow("nothing was built") << FakeNetworkPrinter::Prints << 0 << PrintJob::NotBuilt;
    }

    void aFailureSaysWhetherSomethingHasLeft()
    {
        QFETCH(FakeNetworkPrinter::Behaviour, behaviour);
        QFETCH(int, size);
        FakeNetworkPrinter printer(m_network.address(2), behaviour);
        QTEST(await(print(printer, QByteArray(size, 'x'))).outcome, "outcome");

        printer.setBehaviour(FakeNetworkPrinter::Prints);
        QCOMPARE(await(print(printer, "next")).outcome, PrintJob::HandedOver);
    }

    void aPrinterThatNeverReadsHoldsUpNoOther()
    {
        FakeNetworkPrinter stuck(m_network.address(3), FakeNetworkPrinter::NeverReads),
            other(m_network.address(4));
        auto waiting = print(stuck, QByteArray(8'000'000, 'x'));
        QCOMPARE(await(print(other, "ticket")).outcome, PrintJob::HandedOver);
        QVERIFY(!waiting.isReady());
        const PrintJob ended = await(waiting);
        QCOMPARE(ended.outcome, PrintJob::BrokeOff);
        for (const QString &words : {outcomeWords::ofBill(ended), outcomeWords::ofFailure(ended)})
            QVERIFY(words.endsWith(u"part of the bill may have been printed."));
    }

    void jobsEndWithTheSession()
    {
        FakeNetworkPrinter printer(m_network.address(5));
        {
            const PrinterTurn busy(SavedPrinter::onNetwork({}, printer.address()));
            auto waiting = print(printer, "old session");
            endSession();
            QCOMPARE(await(waiting).outcome, PrintJob::Dropped);
        }
        QCOMPARE(await(print(printer, "next session")).outcome, PrintJob::HandedOver);
        QTRY_COMPARE(printer.jobs, QByteArrayList{"next session"});
    }

    void aStoredAddressIsDecimalToo()
    {
        FakeNetworkPrinter meant(m_network.address(50)), octal(m_network.address(40));
        const QString stored = m_network.address(0) + u"50"_s;
        await(printQueue::print({SavedPrinter::onNetwork({}, stored), [] { return QByteArray("bill"); }}));
        QTRY_COMPARE(meant.jobs.size(), 1);
        QCOMPARE(octal.connections, 0);
    }

    void theActiveNetworkPrinterIsWatched()
    {
        FakeNetworkPrinter printer(m_network.address(6));
        savePrinter(u"Front"_s, printer);
        wifiPrinterAutoConnect->start();
        wifiPrinterAutoConnect->checkNow();
        QTRY_VERIFY(wifiPrinterAutoConnect->connected());
        QTRY_COMPARE(printer.connections, 1);

        printer.setBehaviour(FakeNetworkPrinter::Refuses);
        QTRY_VERIFY_WITH_TIMEOUT(!wifiPrinterAutoConnect->connected(), 20'000);
    }
};

QUORVAN_TEST(JobsTest)
#include "tst_jobs.moc"
