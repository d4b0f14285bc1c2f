#include "shell/notifications/notification_service.h"
#include "chat/encrypt_data.h"
#include "core/formats/json_text.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "platform/platform_services.h"
#include "shell/notifications/my_router.h"
#include <QDateTime>
#include <QJsonDocument>
#include <QLoggingCategory>

using namespace Qt::StringLiterals;

Q_LOGGING_CATEGORY(notifications, "quorvan.notifications")

void NotificationService::handleNotificationTap(const QString &payload)
{
    if (payload.isEmpty()) return;
    const QJsonObject tap = QJsonDocument::fromJson(payload.toUtf8()).object();
    const QString type = tap[u"type"].toString();
    qCInfo(notifications) << "tap on" << type;
    if (type == "order"_L1) MyRouter::navigate(tap[u"sub_type"].toString());
}

QCoro::Task<void> NotificationService::appTerminatedMessageHandle()
{
    static bool asked = false;
    NativeChannel *system = platformServices().nativeChannel.get();
    if (!system || std::exchange(asked, true)) co_return;
    const QJsonValue tap = co_await system->invokeMethod(u"getPendingNotificationTap"_s);
    if (tap.isObject())
        handleNotificationTap(QString::fromUtf8(QJsonDocument(tap.toObject()).toJson()));
    else
        handleNotificationTap(tap.toString());
}

// These two run while nobody sees the program, so they leave a trail. It tells nothing of what was written.
static void trail(const QString &step)
{
    constexpr qsizetype kept = 40;
    const QString key = u"qr_debug_log"_s;
    QJsonArray steps = PrefUtils::store().value(key).toArray();
    steps.append(QDateTime::currentDateTime().toString(Qt::ISODateWithMs) + u" | "_s + step);
    while (steps.size() > kept)
        steps.removeFirst();
    PrefUtils::store().set(key, steps);
}

void NotificationService::markAsReadFromNative(const QString &roomCode)
{
    trail(u"📬 native mark-read room="_s + roomCode);
    trail(roomCode.isEmpty() ? u"⚠ missing roomCode — aborting"_s
                             : u"▶ _markAsReadQueued start room="_s + roomCode);
}

// The reply is made ready. Sending it is up to the chat program.
void NotificationService::sendQuickReplyFromNative(const QString &roomCode, const QString &text)
{
    trail(u"📬 native reply room="_s + roomCode);
    if (roomCode.isEmpty() || text.trimmed().isEmpty()) return trail(u"⚠ missing roomCode/text — aborting"_s);
    trail(u"▶ _sendQuickReplyQueued start room="_s + roomCode);
    const QString userId = PrefUtils::getUserId();
    if (userId.isEmpty()) return trail(u"✖ no local userId"_s);
    trail(u"✔ myUserId="_s + userId);

    const QJsonObject message{{u"message"_s, QJsonObject{{u"message"_s, text}}},
                              {u"replyto"_s, QJsonObject()},
                              {u"replyid"_s, u""_s},
                              {u"main_msg_userid"_s, u""_s}};
    const QString encrypted =
        EncryptData::encryptAES(KeyGenerator::generateKeyFromRoomCode(roomCode), jsonText(message));
    trail(u"✔ encrypted, len="_s + QString::number(encrypted.size()));
}
