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

static int numberIn(const QJsonValue &paging, std::initializer_list<QLatin1StringView> keys)
{
    int number = 0;
    for (const QLatin1StringView key : keys)
        reading::read(paging[key], number);
    return number;
}

bool ListSource::hasPageAfter(int page, const Reply &reply) const
{
    if (pages == One) return false;
    const QJsonValue said = paging ? valueAt(reply, paging) : QJsonValue();
    if (page < numberIn(said, {"totalPages"_L1, "total_pages"_L1})) return true;
    const int limit = numberIn(said, {"limit"_L1}); // the server's, which may be less than we have asked for
    return valueAt(reply, rows).toArray().size() >=
           (limit > 0 ? limit : fullPage); // also those that can't be read
}

int ListSource::total(const Reply &reply) const
{
    return paging ? numberIn(valueAt(reply, paging), {"total"_L1}) : 0;
}

static bool areSame(const QJsonArray &page, const QJsonArray &before, const char *id)
{
    // One that was sold meanwhile is still the same.
    const auto isSame = [key = QLatin1StringView(id)](const QJsonValue &entry, const QJsonValue &other) {
        const QJsonValue number = entry[key];
        return number.isUndefined() || number.isNull() ? entry == other : number == other[key];
    };
    return std::equal(page.begin(), page.end(), before.begin(), before.end(), isSame);
}

ListPage ListPages::take(const ListSource &source, int page, const Reply &reply)
{
    const std::optional<QJsonArray> entries = source.entries(reply);
    if (!entries) return {};
    if (page == 1) *this = {};
    if (areSame(*entries, m_before, source.entryId)) return {QJsonArray()};

    m_count += entries->size();
    // A total may be that of the page, and so never ends a list.
    const bool hasNext =
        source.hasPageAfter(page, reply) || (!entries->isEmpty() && m_count < source.total(reply));
    m_before = hasNext ? *entries : QJsonArray();
    return {entries, hasNext};
}
