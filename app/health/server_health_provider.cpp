#include "health/server_health_provider.h"

using namespace Qt::StringLiterals;

ServerHealthProvider::ServerHealthProvider()
    : ServerList(ListSource{.label = u"serverhealth Api"_s, .path = u"server/health"_s, .isOneRecord = true})
{
}

// This call has neither a success flag nor "data": its reply is given the form of the others.
QCoro::Task<Reply> ServerHealthProvider::ask(const ListSource &source, int page)
{
    const Reply reply = co_await source.ask(page);
    const bool isValid = reply.value<QString>("status") == u"OK"_s;
    const QJsonObject snapshot{{u"figures"_s, reply.body()}};
    co_return Reply(reply.outcome(), QJsonObject{{u"status"_s, isValid}, {u"data"_s, snapshot}});
}
