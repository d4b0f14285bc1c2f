#include "server/reply.h"

QString Reply::message() const
{
    return value<QString>("message").value_or(value<QString>("msg").value_or(QString()));
}
