/*
 * Tests network printing over real sockets, and the choice of the addresses that a scan asks. Fake
 * printers run in the test's own event loop, so sending and receiving take turns on one thread.
 * Where the behaviour of the system's buffers matters, the tests use plain servers and slow or
 * stop their reading. The adapter test runs this program a second time in a network namespace,
 * while the choice among networks is checked with made-up links.
 */
#include "platform/platform_services.h"
#include "platform/qt/printing/own_scan_addresses.h"
#include "platform/qt/printing/qt_network_printers.h"
#include "platform/qt/printing/tests/jobs.h"
#include "testing/fake_network_printer.h"
#include <QProcess>
#include <QTcpSocket>
#include <QTest>
#include <QTimer>
#include <sys/socket.h>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;
using enum PrintOutcome;

class NetworkPrintersTest : public QObject {
    Q_OBJECT

    TestNetwork network;

private Q_SLOTS:
    void tellsHowAJobEnded_data()
    {
        QTest::addColumn<FakeNetworkPrinter::Behaviour>("behaviour");
        QTest::addColumn<qsizetype>("size");
        QTest::addColumn<PrintOutcome>("outcome");
        const qsizetype bill = 2000;
        QTest::newRow("a bill") << FakeNetworkPrinter::Prints << bill << HandedOver;
        QTest::newRow("8 MB") << FakeNetworkPrinter::Prints << largeJob << HandedOver;
        QTest::newRow("refused") << FakeNetworkPrinter::Refuses << largeJob << NotSent;
        QTest::newRow("never read") << FakeNetworkPrinter::NeverReads << largeJob << BrokeOff;
        QTest::newRow("dies in 8 MB") << FakeNetworkPrinter::DiesHalfway << largeJob << BrokeOff;
        // A bill fits whole into the system's buffers, so the break shows only after everything
        // has been written.
        QTest::newRow("dies in a bill") << FakeNetworkPrinter::DiesHalfway << bill << BrokeOff;
    }

    // The printer lives on this thread: a transport that blocked it would starve.
    void tellsHowAJobEnded()
    {
        QFETCH(FakeNetworkPrinter::Behaviour, behaviour);
        QFETCH(qsizetype, size);
        QFETCH(PrintOutcome, outcome);
        FakeNetworkPrinter printer(network.address(50), behaviour);
        // Half of the job: 1000 bytes of a bill of 2000.
        printer.diesAfter = size / 2;
        QtNetworkPrinters printers;
        // Patience may run out only where the printer never reads; elsewhere a timeout would take
        // an hour and can't pass for the expected ending.
        printers.patience = behaviour == FakeNetworkPrinter::NeverReads ? 300ms : 1h;
        // The time for a busy printer is over at once, so the first refusal is final.
        printers.busyFor = 0ms;

        const QByteArray bytes = someBytes(size);
        QCOMPARE(QCoro::waitFor(printers.send(printer.address(), bytes)), outcome);
        // One connection also after a break: a job that may be half printed must not be tried
        // again.
        QCOMPARE(printer.connections, outcome == NotSent ? 0 : 1);
        if (outcome != HandedOver) return;
        // The transport may be done before the printer has noted the job, so this waits.
        QTRY_COMPARE(printer.jobs.size(), 1);
        QVERIFY(printer.jobs.first() == bytes);
    }

    void aPrinterThatAnotherTillIsUsingIsWaitedFor()
    {
        FakeNetworkPrinter printer(network.address(50), FakeNetworkPrinter::Refuses);
        QtNetworkPrinters printers;
        auto sent = printers.send(printer.address(), "bill");
        // Refused tries follow each other after pauses of 250 ms. Those up to about 500 ms fail,
        // and the one at about 750 ms finds the printer ready, well within the 10 s of busyFor.
        QTimer::singleShot(700ms, this, [&] { printer.setBehaviour(FakeNetworkPrinter::Prints); });
        QCOMPARE(QCoro::waitFor(std::move(sent)), HandedOver);
        QTRY_COMPARE(printer.jobs, QList<QByteArray>{"bill"});
    }

    void theConnectionIsFreeWhenAJobOrCheckHasEnded()
    {
        const FakeNetworkPrinter printer(network.address(50));
        QtNetworkPrinters printers;
        // No pause at the end that could hide a connection still open when the next one comes.
        printers.lingering = 0ms;
        for (const char *job : {"one", "two"}) {
            QVERIFY(QCoro::waitFor(printers.isReachable(printer.address(), 1min)));
            QCOMPARE(QCoro::waitFor(printers.send(printer.address(), job)), HandedOver);
        }
        QTRY_COMPARE(printer.jobs, (QList<QByteArray>{"one", "two"}));
        QCOMPARE(printer.mostAtOnce, 1);
    }

    void aSlowPrinterThatTalksAndHangsUpAtTheEndGetsItAll()
    {
        QTcpServer printer;
        QVERIFY(printer.listen(QHostAddress(network.address(51)), NetworkPrinters::port));
        const QByteArray bytes = someBytes(3 << 20);
        QByteArray printed;
        QTimer pace;
        connect(&printer, &QTcpServer::newConnection, this, [&] {
            QTcpSocket *socket = printer.nextPendingConnection();
            // At most 32 KB are taken every 30 ms. The 3 MB make 96 such portions, nearly 2.9 s,
            // so the job succeeds only if patience is counted from the last progress.
            socket->setReadBufferSize(32 << 10);
            socket->write("\x16"); // its status
            pace.callOnTimeout(socket, [&, socket] {
                if (socket->isOpen()) printed += socket->readAll();
                // Hanging up after the last byte must not count as a break.
                if (printed.size() == bytes.size()) socket->close();
            });
            pace.start(30ms);
        });
        QtNetworkPrinters printers;
        printers.patience = 2s; // less than the whole job takes
        QCOMPARE(QCoro::waitFor(printers.send(network.address(51), bytes)), HandedOver);
        QTRY_VERIFY(printed == bytes);
    }

    // The system would hold the whole receipt for it.
    void aPrinterThatStopsAmidAReceipt_data()
    {
        QTest::addColumn<bool>("goesOn");
        QTest::addColumn<bool>("hangsUp");
        QTest::newRow("goes on") << true << false;
        QTest::newRow("is given up") << false << false;
        QTest::newRow("hangs up") << false << true;
    }
    void aPrinterThatStopsAmidAReceipt()
    {
        QFETCH(bool, goesOn);
        QFETCH(bool, hangsUp);
        QTcpServer printer;
        QVERIFY(printer.listen(QHostAddress(network.address(52)), NetworkPrinters::port));
        const int room = 2048;
        // Connections inherit this small buffer from the listening socket. Together with the read
        // buffer of one byte below, it leaves most of the receipt on the sender's side.
        QCOMPARE(setsockopt(int(printer.socketDescriptor()), SOL_SOCKET, SO_RCVBUF, &room, sizeof room), 0);
        QByteArray printed;
        QTcpSocket *socket = nullptr;
        const auto print = [&] { printed += socket->readAll(); };
        connect(&printer, &QTcpServer::newConnection, this, [&] {
            socket = printer.nextPendingConnection();
            socket->setReadBufferSize(1);
            if (hangsUp) QTimer::singleShot(500ms, socket, &QTcpSocket::abort);
            if (goesOn)
                QTimer::singleShot(500ms, socket, [&] {
                    connect(socket, &QTcpSocket::readyRead, this, print);
                    socket->setReadBufferSize(0);
                    // What has already arrived may not be announced again, so it is fetched by
                    // hand.
                    print();
                });
        });
        QtNetworkPrinters printers;
        // The printer goes on or hangs up after 500 ms, and an hour of patience leaves that to
        // decide. The one that is given up gets 300 ms.
        printers.patience = goesOn || hangsUp ? 1h : 300ms;
        const QByteArray bytes = someBytes(12'600);
        QCOMPARE(QCoro::waitFor(printers.send(network.address(52), bytes)), goesOn ? HandedOver : BrokeOff);
        if (goesOn) {
            // Needs no retry: HandedOver comes after the last byte has been acknowledged and the
            // lingering has passed, and the printer reads during that time.
            QCOMPARE(printed, bytes);
        } else if (!hangsUp) { // it gets its paper
            // After the job was given up the printer reads again. It may still get what its own
            // side had buffered, but the rest must not follow, or the receipt would come out
            // beside the next try.
            socket->setReadBufferSize(0);
            print();
            QTRY_COMPARE(socket->state(), QTcpSocket::UnconnectedState);
            // Takes what arrived between the first reading and the end of the connection.
            print();
            QVERIFY(printed.size() < bytes.size());
        }
    }

    // Also where asking them all takes longer than each has for its answer, and other timers are due.
    void aScanFindsWhoAnswersAndSendsNothing()
    {
        // The first and the last host of the network, so that an omission at either end shows.
        const FakeNetworkPrinter first(network.address(1)), last(network.address(254));
        QtNetworkPrinters printers;
        const QStringList addresses = platformServices().scanAddresses->all();
        QTimer other;
        // Is due in every turn of the event loop and so competes with the probes' alarms.
        other.start(0);
        std::vector<QCoro::Task<bool>> probes;
        const auto askAll = [&] {
            // With 1 ms each, the first alarms are overdue before the last probe has even started.
            // The answers are found all the same, because an alarm lets one more turn pass before
            // it gives up.
            for (const QString &address : addresses)
                probes.push_back(printers.isReachable(address, 1ms));
        };
        // Asks from inside the event loop, so that the loop gets to no socket until all the probes
        // have started.
        QMetaObject::invokeMethod(this, askAll, Qt::QueuedConnection);
        QTRY_COMPARE(qsizetype(probes.size()), addresses.size());
        QStringList found;
        // Awaited in the order of the addresses, so the found ones come in that order too.
        for (qsizetype i = 0; i < addresses.size(); ++i)
            if (QCoro::waitFor(std::move(probes[i]))) found.append(addresses[i]);
        QCOMPARE(found, (QStringList{first.address(), last.address()}));
        QVERIFY(first.jobs.isEmpty());
    }

    // Starts itself again in a network namespace, where the only adapters are those that it has made.
    void readsTheAdaptersThatAreConnected()
    {
        // The variable is set by the outer run below and marks the inner one.
        if (qEnvironmentVariableIsSet("QUORVAN_OWN_NAMESPACE")) {
            // The adapter has a /16 network, yet just the 254 hosts that share its first three
            // numbers are asked. More would mean that the unplugged adapter counted too.
            QTRY_COMPARE(OwnScanAddresses().all().size(), 254); // a link takes a moment to come up
            QCOMPARE(OwnScanAddresses().all().first(), u"10.77.3.1"_s);
            return;
        }
        const auto inNamespace = [](const QString &script) {
            // unshare makes the caller root in a new user namespace, with a network of its own. sh
            // stops at the first failing command, and the program's path becomes $0 in the script.
            return QProcess::execute(
                u"unshare"_s, {u"-rn"_s, u"sh"_s, u"-ec"_s, script, QCoreApplication::applicationFilePath()});
        };
        // A veth end runs only when its peer is up. The peer of cable is set up; that of unplugged
        // is not, so unplugged is up without running, and its 192.168 address, which would come
        // first, must be passed over.
        const QString adapters = uR"(PATH=$PATH:/usr/sbin
            ip link set lo up
            ip link add cable type veth peer name switch
            ip address add 10.77.3.23/16 dev cable
            ip link set cable up
            ip link set switch up
            ip link add unplugged type veth peer name nothing
            ip address add 192.168.77.5/24 dev unplugged
            ip link set unplugged up
        )"_s;
        // A trial with the adapters alone, so that a system without namespaces skips the test and
        // doesn't fail it. These adapters vanish with their shell, and the second run makes them
        // again.
        if (inNamespace(adapters) != 0) QSKIP("this system gives no network namespace");
        QCOMPARE(inNamespace(adapters +
                             uR"(QUORVAN_OWN_NAMESPACE=1 exec "$0" readsTheAdaptersThatAreConnected)"_s),
                 0);
    }

    void choosesTheNetworksToScan_data()
    {
        QTest::addColumn<QString>("wifi");
        QTest::addColumn<QString>("cables");
        QTest::addColumn<QString>("chosen");
        QTest::newRow("none") << ""
                              << ""
                              << "";
        // IPv6 addresses are left out.
        QTest::newRow("cable") << ""
                               << "fe80::1 10.1.2.3"
                               << "10.1.2.3";
        // Wi-Fi comes first, although 192.168 leads among the cables.
        QTest::newRow("both") << "10.0.0.7"
                              << "192.168.0.4"
                              << "10.0.0.7 192.168.0.4";
        // Both addresses begin with 10.0.0 and count as one network.
        QTest::newRow("one network") << "10.0.0.7"
                                     << "10.0.0.8"
                                     << "10.0.0.7";
        // The range decides before the order of the links, and 172.18 falls to the limit of two
        // networks.
        QTest::newRow("bridges") << ""
                                 << "172.17.0.1 172.18.0.1 192.168.0.4"
                                 << "192.168.0.4 172.17.0.1";
        QTest::newRow("not a shop's") << "169.254.3.4"
                                      << "172.32.0.5 203.0.113.9"
                                      << "";
    }

    void choosesTheNetworksToScan()
    {
        QFETCH(QString, wifi);
        QFETCH(QString, cables);
        QFETCH(QString, chosen);
        QList<OwnScanAddresses::Link> links;
        // Cables go into the list first, so Wi-Fi can lead only by choice. An empty text gives a
        // null address, which is no IPv4 address and drops out.
        for (const QString &address : cables.split(u' '))
            links.append({QHostAddress(address), false});
        links.append({QHostAddress(wifi), true});
        QCOMPARE(OwnScanAddresses::likeliest(links).join(u' '), chosen);
    }
};

QTEST_GUILESS_MAIN(NetworkPrintersTest)
#include "tst_network_printers.moc"
