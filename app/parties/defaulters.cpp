/*
 * Asks the server about a phone number and keeps the marks it answers with, by number, until
 * `reset`. Later answers replace earlier ones for the same number, and `mark` reads the stored map
 * without asking the server.
 */
#include "parties/defaulters.h"
#include "server/api.h"

using namespace Qt::StringLiterals;

// The account's own mark wins when both are set. A missing or non-boolean value counts as false,
// so an empty status gives None.
static Defaulters::Mark markOf(const QJsonValue &status)
{
    if (status[u"self"].toBool()) return Defaulters::Self;
    return status[u"market"].toBool() ? Defaulters::Market : Defaulters::None;
}

QCoro::Task<void> Defaulters::check_defaltor_status(QString phone)
{
    if (phone.isEmpty() || phone == u"0") co_return; // the walk-in customer's
    const Reply reply = co_await Api::request(u"tessam defaulter market check Api"_s, HttpMethod::get,
                                              u"tessam/defaulter/market_check"_s, {{u"phone"_s, phone}});
    if (!reply.succeeded()) co_return;
    const QJsonObject answers = reply.body().value(u"data").toObject();
    // Stored under the numbers in the reply, not under the one asked for, so `mark` finds a number
    // only in the server's spelling. An unknown number reads as 0, which is why None must stay the
    // first enumerator.
    for (const QString &number : answers.keys())
        m_defaulterStatus.insert(number, int(markOf(answers[number])));
    Q_EMIT changed();
}

void Defaulters::reset()
{
    m_defaulterStatus.clear();
    Q_EMIT changed();
}
