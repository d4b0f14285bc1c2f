#include "stock/stock_page.h"

using namespace Qt::StringLiterals;

static Reply withEntries(const Reply &page, const QJsonArray &entries)
{
    QJsonObject content = page.content().toObject(), data = content.value(u"data").toObject();
    data.insert(u"data"_s, entries);
    content.insert(u"data"_s, data);
    return Reply(Reply::Answered, content);
}

QCoro::Task<Reply> askForStockPage(ListSource source, int page, int totalBefore)
{
    Reply reply = co_await source.ask(page);
    const int total = source.entries(reply) ? source.total(reply) : 0;
    for (int moved = total ? totalBefore - total : 0; moved > 0 && --page > 0; moved -= source.fullPage) {
        const Reply earlier = co_await source.ask(page);
        std::optional<QJsonArray> entries = source.entries(earlier);
        if (!entries) co_return Reply(earlier);
        for (const QJsonValue &entry : source.entries(reply).value_or(QJsonArray()))
            entries->append(entry);
        reply = withEntries(reply, *entries);
    }
    co_return reply;
}
