#include "server/reply.h"

QString Reply::message() const
{
    return value<QString>("message").value_or(value<QString>("msg").value_or(QString()));
}

QString Reply::failure() const
{
    if (m_outcome == NoAnswer || m_outcome == Uncertain) return QStringLiteral("No response from server");
    if (!value<bool>("status") && !value<bool>("success")) return {};
    return message().isEmpty() ? QStringLiteral("Something went wrong! Please try again.") : message();
}
