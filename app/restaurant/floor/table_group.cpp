#include "restaurant/floor/table_group.h"

using namespace Qt::StringLiterals;

QString TableGroup::mergedDisplayName() const
{
    QStringList names;
    for (const RestrotableDatum &table : members)
        names += table.title();
    return names.join(u" + "_s);
}

QString TableGroup::uiStatus() const
{
    QString status = u"available"_s;
    for (const RestrotableDatum &table : members) {
        const QString own = table.uiStatus();
        if (own == u"occupied" || own == u"split") return u"occupied"_s;
        if (own != u"available") status = own;
    }
    return status;
}

int TableGroup::capacity() const
{
    int seats = 0;
    for (const RestrotableDatum &table : members)
        seats += table.capacity;
    return seats;
}

int TableGroup::freeSeats() const
{
    int seats = capacity();
    for (const RestrotableDatum &table : members)
        for (const TableGuest &guest : table.guests)
            seats -= guest.seats;
    return std::max(0, seats);
}

bool TableGroup::takesGuests() const
{
    return freeSeats() > 0 && members.first().uiStatus() != u"out_of_service";
}

QVariantList TableGroup::tableIds() const
{
    QVariantList ids;
    for (const RestrotableDatum &table : members)
        ids += table.id;
    return ids;
}

bool TableGroup::passes(const QString &tableFilter) const
{
    return tableFilter == u"all" || tableFilter == uiStatus();
}

QList<TableGroup> groupsOf(const QList<RestrotableDatum> &tables)
{
    QHash<int, int> parents;
    const auto find = [&](int id) {
        while (parents.contains(id))
            id = parents.value(id);
        return id;
    };
    for (const RestrotableDatum &table : tables) {
        const int own = find(table.id), other = find(table.mergeGroupId.value_or(table.id));
        if (own != other) parents.insert(own, other);
    }

    QList<TableGroup> groups;
    QHash<int, qsizetype> places;
    for (const RestrotableDatum &table : tables) {
        const int key = find(table.id);
        if (!places.contains(key)) {
            places.insert(key, groups.size());
            groups.append(TableGroup());
        }
        groups[places.value(key)].members.append(table);
    }
    for (TableGroup &group : groups) {
        std::ranges::sort(group.members, {}, &RestrotableDatum::id);
        group.primaryId = group.members.first().id;
    }
    return groups;
}
