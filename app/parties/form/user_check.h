#pragma once
#include "server/live/chat_user_list_provider.h"

// Asks whose account a mobile number is, once it is whole and the typing has paused.
class UserCheck : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;

    void typed(const QString &mobile);
    void cancel() { ++m_question; } // also one that is under way

Q_SIGNALS:
    void found(const ChatUser &user);

private:
    QCoro::Task<void> ask(QString mobile);

    int m_question = 0;
};
