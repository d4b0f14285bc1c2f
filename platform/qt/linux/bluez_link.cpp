/*
 * Finds Bluetooth adapters and paired devices by asking BlueZ over the system bus, and keeps the
 * one open printer socket. Each question fetches BlueZ's whole list of objects anew and filters
 * it, so nothing is cached. Connecting and writing are coroutines that can be overtaken while they
 * wait; each holds a weak pointer to the link it began with and checks it before touching the
 * shared one.
 */
#include "platform/qt/linux/bluez_link.h"
#include "platform/qt/printing/socket_job.h"
#include <QCoroDBusPendingCall>
#include <QDBusArgument>
#include <QDBusConnection>
#include <QDBusObjectPath>
#include <QDBusPendingCall>
#include <QProcess>

using namespace Qt::StringLiterals;

// The properties of each of BlueZ's objects of a kind.
static QCoro::Task<QList<QVariantMap>> bluezObjects(QString kind)
{
    QDBusMessage question = QDBusMessage::createMethodCall(
        u"org.bluez"_s, u"/"_s, u"org.freedesktop.DBus.ObjectManager"_s, u"GetManagedObjects"_s);
    question.setAutoStartService(false); // without an adapter the bus would wait in vain for it to start
    const QDBusMessage reply = co_await QDBusConnection::systemBus().asyncCall(question, 5000);
    // Without BlueZ the reply is an error, which counts as an empty list. The signature is checked
    // because the cast below relies on exactly this nesting: object path, interface name,
    // properties.
    if (reply.type() != QDBusMessage::ReplyMessage || reply.signature() != u"a{oa{sa{sv}}}") co_return {};

    QList<QVariantMap> objects;
    for (const auto &kinds :
         qdbus_cast<QMap<QDBusObjectPath, QMap<QString, QVariantMap>>>(reply.arguments().first()))
        if (kinds.contains(kind)) objects.append(kinds[kind]);
    co_return objects;
}

static QCoro::Task<QList<QVariantMap>> bluezAdapters()
{
    return bluezObjects(u"org.bluez.Adapter1"_s);
}

QCoro::Task<bool> BluezLink::hasAdapter()
{
    co_return !(co_await bluezAdapters()).isEmpty();
}

QCoro::Task<bool> BluezLink::isEnabled()
{
    const QList<QVariantMap> adapters = co_await bluezAdapters();
    co_return std::ranges::any_of(adapters,
                                  [](const QVariantMap &adapter) { return adapter[u"Powered"_s].toBool(); });
}

QCoro::Task<QList<BluetoothLink::Device>> BluezLink::pairedDevices()
{
    const QList<QVariantMap> known = co_await bluezObjects(u"org.bluez.Device1"_s);
    QList<Device> paired;
    // BlueZ has one object per adapter and device, so a printer paired with two adapters comes
    // twice with the same name and address; it is listed once.
    for (const QVariantMap &properties : known) {
        const Device device{properties.value(u"Alias"_s, properties[u"Name"_s]).toString(),
                            properties[u"Address"_s].toString()};
        if (properties[u"Paired"_s].toBool() && !paired.contains(device)) paired.append(device);
    }
    co_return paired;
}

QCoro::Task<bool> BluezLink::connectTo(QString address)
{
    // Dropping the old link closes its socket. If a second call starts while the first still
    // waits, the first finds its attempt expired, returns false and lets its own socket go, so the
    // later call wins.
    const std::weak_ptr attempt = m_link = std::make_shared<Link>();
    if (!co_await isEnabled() || attempt.expired() || !sockets()) co_return false;
    Link socket = co_await sockets()->open(address.trimmed());
    if (attempt.expired()) co_return false;
    *m_link = std::move(socket);
    // The socket may be null when the device did not answer, hence the full test.
    co_return isConnected();
}

bool BluezLink::isConnected() const
{
    // Three things can be missing: an attempt, a socket that came of it, and a connection that
    // still stands.
    return m_link && *m_link && (*m_link)->isOpen();
}

void BluezLink::disconnect()
{
    m_link.reset();
}

QCoro::Task<PrintOutcome> BluezLink::write(QByteArray bytes)
{
    if (!isConnected()) co_return PrintOutcome::NotSent;
    // During the wait the user may have disconnected or chosen another printer. A failure of this
    // job must then not close the newer link.
    const std::weak_ptr link = m_link;
    const PrintOutcome outcome = co_await writeJob(m_link->get(), bytes, patience);
    if (outcome != PrintOutcome::HandedOver && !link.expired())
        disconnect(); // or the rest would still be printed
    co_return outcome;
}

bool BluezLink::openSettings()
{
    // The tools are tried in turn, and the first that starts ends the search.
    return QProcess::startDetached(u"blueman-manager"_s, {}) || QProcess::startDetached(u"blueberry"_s, {}) ||
           QProcess::startDetached(u"systemsettings"_s, {u"kcm_bluetooth"_s}) ||
           QProcess::startDetached(u"gnome-control-center"_s, {u"bluetooth"_s});
}
