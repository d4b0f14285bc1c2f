#pragma once
#include <QCoroTask>

// What the user does with a notification, on the desktop or in the system's own list of them.
class NotificationService {
public:
    // `payload`: what the notification is about, as a JSON text. Orders lead to a page; the other kinds
    // belong to the chat program and lead nowhere here.
    static void handleNotificationTap(const QString &payload);

    // The tap that started this program, once a run.
    static QCoro::Task<void> appTerminatedMessageHandle();

    static void markAsReadFromNative(const QString &roomCode);
    static void sendQuickReplyFromNative(const QString &roomCode, const QString &text);
};
