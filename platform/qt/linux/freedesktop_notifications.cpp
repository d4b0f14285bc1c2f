/*
 * Sends messages to the desktop's notification service over the session bus and turns clicks on
 * them into clicked(). The service answers each message with an id, under which the payload is
 * kept until the message is clicked or closed. When the service gives no valid id, the message
 * goes to the tray instead.
 */
#include "platform/qt/linux/freedesktop_notifications.h"
#include <QCoroDBusPendingReply>
#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusPendingReply>
#include <QUrl>

using namespace Qt::StringLiterals;

static const QString service = u"org.freedesktop.Notifications"_s;
static const QString path = u"/org/freedesktop/Notifications"_s;

template <typename Result>
static QDBusPendingReply<Result> call(const QString &method, const QVariantList &arguments = {})
{
    QDBusMessage message = QDBusMessage::createMethodCall(service, path, service, method);
    message.setArguments(arguments);
    return QDBusConnection::sessionBus().asyncCall(message);
}

bool FreedesktopNotifications::initialise(const Identity &identity)
{
    m_identity = identity;
    QDBusConnection bus = QDBusConnection::sessionBus();
    // Qt matches these slots by their text at run time, so names and parameter types must stay in
    // step with the declarations.
    bus.connect(service, path, service, u"ActionInvoked"_s, this, SLOT(actionInvoked(uint, QString)));
    bus.connect(service, path, service, u"NotificationClosed"_s, this, SLOT(notificationClosed(uint)));
    return true;
}

void FreedesktopNotifications::show(const QString &title, const QString &text, const QString &payload)
{
    send(title, text, payload);
}

QCoro::Task<void> FreedesktopNotifications::send(QString title, QString text, QString payload)
{
    // This object may be destroyed during either wait, so its members are touched only after a
    // check. Title, text and payload are taken by value because the references given to show() may
    // end before then.
    const QPointer<FreedesktopNotifications> self = this;
    const QDBusPendingReply<QStringList> abilities = co_await call<QStringList>(u"GetCapabilities"_s);
    if (!self) co_return;
    // A service that reads markup would take "a < b" for the start of a tag, so it is sent as "a
    // &lt; b"; others would show the escape itself, so they get the plain text.
    const bool readsMarkup = abilities.isValid() && abilities.value().contains("body-markup"_L1);
    const QStringList actions{u"default"_s,
                              m_identity.applicationName}; // "default" is a click on the message itself
    const QDBusPendingReply<uint> id = co_await call<uint>(
        u"Notify"_s, {m_identity.applicationName, 0u, QUrl::fromLocalFile(m_identity.iconFile).toString(),
                      title, readsMarkup ? text.toHtmlEscaped() : text, actions,
                      QVariantMap{{u"desktop-entry"_s, m_identity.applicationId}}, -1});
    if (!self) co_return;
    if (id.isValid())
        m_payloads.insert(id.value(), payload);
    else
        TrayNotifications::show(title, text, payload);
}

// The signals tell of every program's notifications.
void FreedesktopNotifications::actionInvoked(uint id, const QString &)
{
    // An id that isn't ours is ignored. Taking the payload out also means that one message reports
    // at most one click.
    if (m_payloads.contains(id)) Q_EMIT clicked(m_payloads.take(id));
}

void FreedesktopNotifications::notificationClosed(uint id)
{
    m_payloads.remove(id);
}
