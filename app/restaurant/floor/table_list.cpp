#include "restaurant/floor/table_list.h"
#include "core/translation_service.h"
#include "server/api_end_points.h"

using namespace Qt::StringLiterals;

static ListSource tablesOf(int business)
{
    return {.label = u"RestroTableList Api"_s,
            .path = ApiEndPoints::RestroTableList(business),
            .flag = "success"};
}

TableList::TableList() : LiveList(tablesOf)
{
    connect(this, &TableList::changed, this, [this] { m_shown = rows(); });
}

QCoro::Task<bool> TableList::RestroTableList(bool silent)
{
    return silent ? load() : loadOrTell();
}

QString TableList::failureWords() const
{
    return qsTr("tablesnotloaded");
}

// One answer may be odd, or come from a copy that lags behind: it must not cost anybody's unsent dishes.
void TableList::doubt()
{
    QList<RestrotableDatum> tables = rows();
    QSet<int> missing;
    for (const RestrotableDatum &before : std::as_const(m_shown)) {
        RestrotableDatum shown = before;
        const auto isThereOrGone = [&](const TableGuest &guest) {
            return this->guest(guest.id) || m_missing.contains(guest.id);
        };
        shown.removeGuests(isThereOrGone);
        if (shown.guests.isEmpty()) continue;
        auto table = std::ranges::find(tables, shown.id, &RestrotableDatum::id);
        if (table == tables.end()) table = tables.insert(table, shown);
        // In their places: a finger may be on its way to one of the others.
        for (const TableGuest &guest : std::as_const(shown.guests)) {
            table->seat(guest, before.guests.indexOf(guest));
            missing.insert(guest.id);
        }
    }
    m_missing = missing;
    if (missing.isEmpty()) return;
    model()->replaceRows(tables);
    refresh();
}

QList<TableGuest> TableList::guests() const
{
    QList<TableGuest> guests;
    for (const RestrotableDatum &table : rows())
        guests += table.guests;
    return guests;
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

void TableList::add(const SentTicket &ticket)
{
    changeEachRow([=](RestrotableDatum &table) {
        for (TableGuest &guest : table.guests) {
            if (guest.id != ticket.guestId) continue;
            if (!guest.bill) guest.bill.emplace();
            ticket.addTo(*guest.bill);
        }
    });
}

void TableList::setMergeGroup(const QList<int> &tableIds, std::optional<int> group)
{
    changeEachRow([=](RestrotableDatum &table) {
        if (tableIds.contains(table.id)) table.mergeGroupId = group;
    });
}
