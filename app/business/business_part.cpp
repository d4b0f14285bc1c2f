#include "business/business_part.h"
#include "core/answer.h"
#include <vector>

static std::vector<BusinessPart *> parts;
static std::vector<Answer> awaited; // replies about the selected business
static int drops = 0;

static void dropAwaited()
{
    ++drops;
    for (const Answer &reply : std::exchange(awaited, {}))
        reply.give();
}

BusinessPart::BusinessPart()
{
    parts.push_back(this);
}

BusinessPart::~BusinessPart()
{
    std::erase(parts, this);
    dropAwaited();
}

QCoro::Task<void> BusinessPart::reload(int)
{
    co_return;
}

void BusinessPart::clearAll()
{
    dropAwaited();
    for (BusinessPart *part : parts)
        part->clear();
}

QCoro::Task<void> BusinessPart::reloadAll(int business)
{
    std::vector<QCoro::Task<void>> loads;
    for (BusinessPart *part : parts)
        loads.push_back(part->reload(business));
    for (QCoro::Task<void> &load : loads)
        co_await load;
}

static QCoro::Task<void> pass(QCoro::Task<Reply> asked, Answer reply)
{
    reply.give(QVariant::fromValue(co_await asked));
}

// Whoever waits goes on at once when the business is left, not with the answer of a slow server.
static QCoro::Task<Reply> whileSelected(QCoro::Task<Reply> asked)
{
    std::erase_if(awaited, [](const Answer &reply) { return reply.isGiven(); });
    const int dropsBefore = drops;
    const Answer reply;
    awaited.push_back(reply);
    pass(std::move(asked), reply);
    const QVariant found = co_await reply;
    co_return drops == dropsBefore ? found.value<Reply>() : Reply(Reply::Dropped, QString());
}

QCoro::Task<Reply> BusinessPart::request(QString label, HttpMethod method, QString path, QJsonObject body)
{
    return whileSelected(Api::request(label, method, path, body));
}

QCoro::Task<Reply> BusinessPart::formdatarequest(QString label, HttpMethod method, QString path,
                                                 FormData form)
{
    return whileSelected(Api::formdatarequest(label, method, path, form));
}
