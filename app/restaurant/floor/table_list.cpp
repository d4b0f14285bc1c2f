#include "restaurant/floor/table_list.h"
#include "core/translation_service.h"
#include "server/api_end_points.h"

using namespace Qt::StringLiterals;

static constexpr int mostAnswers = 5;

namespace {
// Who sits at a table, read without the bills.
struct SeatedGuest : Record<SeatedGuest> {
    int id = 0;
    void fields(Fields &json) { json.required("id", id); }
};

struct SeatedGuests : Record<SeatedGuests> {
    int id = 0;
    QList<SeatedGuest> guests;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("guests", guests);
    }
};
} // namespace

static ListSource tablesOf(int business)
{
    return {.label = u"RestroTableList Api"_s,
            .path = ApiEndPoints::RestroTableList(business),
            .flag = "success"};
}

TableList::TableList() : LiveList(tablesOf) {}

QCoro::Task<bool> TableList::RestroTableList(bool silent)
{
    return silent ? load() : loadOrTell();
}

QString TableList::failureWords() const
{
    return qsTr("tablesnotloaded");
}

// With a guest go his unsent dishes. So he has left only when it was told (then he is gone from the rows
// already), or when the next answer lacks him, too.
QCoro::Task<Reply> TableList::ask(const ListSource &source, int page)
{
    const QPointer self = this;
    const ListSource asked = source;
    Reply reply = co_await LiveList::ask(asked, page);
    QSet<int> missing = self ? guestsMissingIn(reply) : QSet<int>();
    for (int more = 0; !missing.isEmpty() && more < mostAnswers; ++more) {
        reply = co_await LiveList::ask(asked, page);
        if (!self) break;
        const QSet<int> before = std::exchange(missing, guestsMissingIn(reply));
        if (before.contains(missing)) co_return reply;
    }
    co_return missing.isEmpty() ? reply : Reply();
}

QSet<int> TableList::guestsMissingIn(const Reply &reply) const
{
    QSet<int> missing;
    if (!reply.succeeded("success")) return missing;
    for (const RestrotableDatum &table : rows())
        for (const TableGuest &guest : table.guests)
            missing.insert(guest.id);
    if (missing.isEmpty()) return missing;
    for (const SeatedGuests &table : reply.list<SeatedGuests>("data"))
        for (const SeatedGuest &guest : table.guests)
            missing.remove(guest.id);
    return missing;
}

const RestrotableDatum *TableList::tableOf(int guestId) const
{
    for (const RestrotableDatum &table : rows())
        if (table.guest(guestId)) return &table;
    return nullptr;
}

const TableGuest *TableList::guest(int guestId) const
{
    const RestrotableDatum *table = tableOf(guestId);
    return table ? table->guest(guestId) : nullptr;
}

void TableList::seat(int tableId, const TableGuest &guest)
{
    changeEachRow([=](RestrotableDatum &table) {
        if (table.id == tableId) table.seat(guest);
    });
}

void TableList::removeGuests(const GuestTest &leaves)
{
    changeEachRow([=](RestrotableDatum &table) { table.removeGuests(leaves); });
}

void TableList::markBillRequested(int guestId)
{
    changeEachRow([=](RestrotableDatum &table) {
        for (TableGuest &guest : table.guests)
            if (guest.id == guestId) guest.status = TableGuest::billRequested.toString();
    });
}

void TableList::setMergeGroup(const QList<int> &tableIds, std::optional<int> group)
{
    changeEachRow([=](RestrotableDatum &table) {
        if (tableIds.contains(table.id)) table.mergeGroupId = group;
    });
}
