#include "server/reply.h"
#include "core/translation_service.h"

QString Reply::message() const
{
    return value<QString>("message").value_or(value<QString>("msg").value_or(QString()));
}

bool Reply::refuses() const
{
    return value<bool>("status") == false || value<bool>("success") == false;
}

QString Reply::words() const
{
    return (m_words.isEmpty() ? message() : m_words).trimmed();
}

QString Reply::failure(const QString &otherwise) const
{
    if (m_isTold || m_outcome == Dropped) return {};
    if (m_outcome == Uncertain) return qsTr("outcomeunknown");

    // The words of a success that is of no use to the caller would mislead.
    const bool claimsSuccess = succeeded() || succeeded("success");
    const QString words = this->words();
    if (!words.isEmpty() && (refuses() || !claimsSuccess)) return words;

    if (m_outcome == NoAnswer) return qsTr("noresponse");
    if (m_outcome == SignedOut) return qsTr("sessionover");
    return otherwise.isEmpty() ? qsTr("wentwrong") : otherwise;
}

Reply Reply::saying(const QString &words) const
{
    Reply reply = *this;
    reply.m_words = words;
    return reply;
}

Reply Reply::sayingNone(bool isNone) const
{
    Reply reply = *this;
    reply.m_saysNone = isNone;
    return reply;
}

Reply Reply::told() const
{
    Reply reply = *this;
    reply.m_isTold = true;
    return reply;
}

Reply Reply::toQuestion() const
{
    Reply reply = *this;
    if (m_outcome == Uncertain) reply.m_outcome = NoAnswer;
    return reply;
}
