/*
 * Tests BluezLink against a fake org.bluez on the system bus and, where jobs are sent, over a
 * local socket. FakeBluez answers GetManagedObjects() on its own thread, with the adapters and
 * devices that a test has added. LocalLink hands itself out as the maker of sockets, so that a
 * connection ends at its own server, where the test plays the printer. The bus must let the test
 * own the name org.bluez.
 */
#include "platform/qt/linux/bluez_link.h"
#include "platform/qt/printing/tests/jobs.h"
#include <QDBusConnection>
#include <QDBusMetaType>
#include <QDBusObjectPath>
#include <QLocalServer>
#include <QLocalSocket>
#include <QMutex>
#include <QTemporaryDir>
#include <QTest>
#include <QThread>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;
using enum PrintOutcome;

using Kinds = QMap<QString, QVariantMap>;
using Objects = QMap<QDBusObjectPath, Kinds>;

class FakeBluez : public QObject {
    Q_OBJECT
    Q_CLASSINFO("D-Bus Interface", "org.freedesktop.DBus.ObjectManager")
public:
    FakeBluez()
    {
        qDBusRegisterMetaType<Kinds>();
        qDBusRegisterMetaType<Objects>();
        moveToThread(&m_thread); // Qt Bluetooth waits for its answers
        m_thread.start();
        m_bus.registerObject(u"/"_s, this, QDBusConnection::ExportAllSlots);
        m_bus.registerService(u"org.bluez"_s);
    }
    ~FakeBluez() override
    {
        // The name is given up first, then the thread is stopped and waited for, since a running
        // QThread must not be destroyed.
        m_bus.unregisterService(u"org.bluez"_s);
        m_thread.quit();
        m_thread.wait();
    }

    void addAdapter(bool isOn) { add(u"org.bluez.Adapter1"_s, {{u"Powered"_s, isOn}}); }
    void addDevice(const QString &name, const QString &address, bool isPaired)
    {
        add(u"org.bluez.Device1"_s, {{u"Alias"_s, name}, {u"Address"_s, address}, {u"Paired"_s, isPaired}});
    }

    QMutex silence; // while it is locked, no question is answered

public Q_SLOTS:
    Objects GetManagedObjects()
    {
        // Blocks the fake's thread while a test holds the mutex, and the asker gets its answer
        // late.
        const QMutexLocker answering(&silence);
        return m_objects;
    }

private:
    void add(const QString &kind, const QVariantMap &properties)
    {
        // The count so far makes the path unique: the first object is object0, the next object1.
        m_objects[QDBusObjectPath(u"/org/bluez/object%1"_s.arg(m_objects.size()))][kind] = properties;
    }

    QDBusConnection m_bus = QDBusConnection::connectToBus(QDBusConnection::SystemBus, u"bluez"_s);
    Objects m_objects;
    QThread m_thread;
};

// A local socket stands in for the radio.
class LocalLink : public BluezLink, BluetoothSockets {
public:
    LocalLink() { printer.listen(m_folder.filePath(u"printer"_s)); }
    QLocalServer printer;

private:
    BluetoothSockets *sockets() override { return this; }
    QCoro::Task<std::unique_ptr<QIODevice>> open(QString) override
    {
        auto socket = std::make_unique<QLocalSocket>();
        socket->connectToServer(printer.fullServerName());
        // Returns once the connection is pending, so that the test can fetch the printer's end
        // right after connectTo().
        printer.waitForNewConnection(-1);
        co_return std::unique_ptr<QIODevice>(std::move(socket));
    }

    QTemporaryDir m_folder;
};

class BluetoothLinkTest : public QObject {
    Q_OBJECT

    const QString address = u"00:11:22:33:44:55"_s;

private Q_SLOTS:
    // Goes through the states in order: no service, a service without an adapter, an adapter that
    // is off, and one that is on. The library check in between shows that Qt Bluetooth stays
    // unloaded until there is an adapter to use.
    void isOffUntilAnAdapterIsOn()
    {
        BluezLink link;
        QVERIFY(!QCoro::waitFor(link.isEnabled()));
        QVERIFY(QCoro::waitFor(link.pairedDevices()).isEmpty());
        FakeBluez bluez;
        QVERIFY(!QCoro::waitFor(link.isEnabled()) && !QCoro::waitFor(link.hasAdapter()));
        bluez.addAdapter(false);
        QVERIFY(!QCoro::waitFor(link.isEnabled()) && QCoro::waitFor(link.hasAdapter()));
        QVERIFY(!QCoro::waitFor(link.connectTo(address)));
        QCOMPARE(QCoro::waitFor(link.write("bill")), NotSent);
        QVERIFY(!isLoaded("libQt6Bluetooth"));

        bluez.addAdapter(true);
        QVERIFY(QCoro::waitFor(link.isEnabled()));
        QVERIFY(!QCoro::waitFor(link.connectTo(address))); // there is no such device
        QVERIFY(isLoaded("libQt6Bluetooth"));
    }

    void listsWhatIsPaired()
    {
        FakeBluez bluez;
        bluez.addAdapter(true);
        bluez.addDevice(u"Passing phone"_s, u"00:11:22:33:44:66"_s, false);
        bluez.addDevice(u"Receipt 58"_s, address, true);
        BluezLink link;
        // The unpaired phone must be missing from the list.
        QCOMPARE(QCoro::waitFor(link.pairedDevices()),
                 (QList<BluetoothLink::Device>{{u"Receipt 58"_s, address}}));
    }

    void tellsHowAJobEnded_data()
    {
        QTest::addColumn<QString>("printer");
        for (const char *printer : {"prints", "never reads", "dies", "is disconnected"})
            QTest::newRow(printer) << printer;
    }

    void tellsHowAJobEnded()
    {
        QFETCH(QString, printer);
        FakeBluez bluez;
        bluez.addAdapter(true);
        LocalLink link;
        // Only the printer that never reads should run out of patience. The other endings must
        // come from the socket itself, and with an hour to wait a timeout can't pass for them.
        link.patience = printer == u"never reads" ? 300ms : 1h;
        QVERIFY(QCoro::waitFor(link.connectTo(address)));
        QLocalSocket *peer = link.printer.nextPendingConnection();
        const bool prints = printer == u"prints";
        // With room for one byte the peer stops reading, and as the job is larger than the
        // system's buffers, it gets stuck halfway.
        if (!prints) peer->setReadBufferSize(1);
        if (printer == u"dies")
            connect(peer, &QIODevice::readyRead, peer, &QLocalSocket::abort, Qt::QueuedConnection);
        if (printer == u"is disconnected")
            connect(peer, &QIODevice::readyRead, peer, [&] { link.disconnect(); });

        const QByteArray bytes = someBytes(largeJob);
        QCOMPARE(QCoro::waitFor(link.write(bytes)), prints ? HandedOver : BrokeOff);
        // A job that broke off must also leave the link disconnected.
        QCOMPARE(link.isConnected(), prints);
        // peek() leaves the bytes in place, so each retry sees the job from its start.
        if (prints) QTRY_VERIFY(peer->peek(largeJob) == bytes);
    }

    void theNewestAttemptWins()
    {
        FakeBluez bluez;
        bluez.addAdapter(true);
        LocalLink link;
        // Holds back the answers, so that both attempts are under way before either can go on. The
        // first, to the address ending in 66, must then fail, and the second must own the
        // connection.
        QMutexLocker unanswered(&bluez.silence);
        auto first = link.connectTo(u"00:11:22:33:44:66"_s), second = link.connectTo(address);
        unanswered.unlock();
        QVERIFY(!QCoro::waitFor(std::move(first)));
        QVERIFY(QCoro::waitFor(std::move(second)));
        QVERIFY(link.isConnected());
    }
};

QTEST_GUILESS_MAIN(BluetoothLinkTest)
#include "tst_bluetooth_link.moc"
