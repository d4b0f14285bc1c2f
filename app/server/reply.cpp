#include "server/reply.h"
#include "core/translation_service.h"

QString Reply::message() const
{
    return value<QString>("message").value_or(value<QString>("msg").value_or(QString()));
}

QString Reply::failure() const
{
    if (!message().isEmpty() && isRefusal()) return message();
    if (m_outcome == NoAnswer || m_outcome == Uncertain) return qsTr("noresponse");
    return isRefusal() ? qsTr("wentwrong") : QString();
}

bool Reply::isRefusal() const
{
    return value<bool>("status") == false || value<bool>("success") == false;
}
