#include "server/lists/list_source.h"
#include "server/api.h"

using namespace Qt::StringLiterals;

static QJsonValue valueAt(const Reply &reply, const char *keys)
{
    QJsonValue value = reply.content();
    for (const QString &key : QString::fromLatin1(keys).split(u'/'))
        value = value.toObject().value(key);
    return value;
}

QCoro::Task<Reply> ListSource::ask(int page) const
{
    QJsonObject asked = parameters;
    if (pages != One) asked.insert(u"page"_s, page);
    return asForm ? Api::formdatarequest(label, HttpMethod::postToRead, path, FormData(asked))
                  : Api::request(label, HttpMethod::get, path, asked);
}

std::optional<QJsonArray> ListSource::entries(const Reply &reply) const
{
    QJsonValue found = valueAt(reply, rows);
    if (isOneRecord && found.isObject()) found = QJsonArray{found};
    const bool isList =
        found.isArray() || found.isNull() || found.isUndefined(); // an empty one may be left out
    return reply.succeeded(flag) && isList ? std::optional(found.toArray()) : std::nullopt;
}

bool ListSource::hasPageAfter(int page, const Reply &reply) const
{
    if (pages == One) return false;
    if (pageCount) return page < reading::value<int>(valueAt(reply, pageCount));
    return valueAt(reply, rows).toArray().size() >= fullPage; // also those that can't be read
}
