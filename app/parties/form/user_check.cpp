/*
 * Delays the account lookup until typing pauses and drops answers that come too late. Both steps
 * compare a running count with the one they started from.
 */
#include "parties/form/user_check.h"
#include "core/clock.h"
#include <QPointer>

static constexpr int wholeNumber = 10;
static constexpr int pauseMs = 1200;

void UserCheck::typed(const QString &mobile)
{
    cancel();
    // Counts characters, not digits, so a number with a country code or spaces is not looked up.
    if (mobile.size() != wholeNumber) return;
    // If this call made the count 5 and another key makes it 6, the timer still holding 5 does
    // nothing.
    Clock::after(pauseMs, [self = QPointer(this), question = m_question, mobile] {
        if (self && self->m_question == question) self->ask(mobile);
    });
}

QCoro::Task<void> UserCheck::ask(QString mobile)
{
    const QPointer self = this;
    const int question = m_question;
    const auto user = co_await liveChannel->checkUserExist(mobile, ChatUserListProvider::Check::Quiet);
    // Compared again, as the number may have changed while the server was answering.
    if (self && m_question == question && user) Q_EMIT found(*user);
}
