#include "restaurant/floor/floor_questions.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "restaurant/floor/floor_changes.h"
#include "restaurant/floor/table_group.h"
#include "restaurant/restaurant_provider.h"

using namespace Qt::StringLiterals;

static QList<TableGroup> allGroups()
{
    return groupsOf(restaurantProvider->tableList()->rows());
}

static TableGroup groupOf(int tableId)
{
    for (const TableGroup &group : allGroups())
        if (group.tableIds().contains(tableId)) return group;
    return {};
}

static QList<int> idsOf(const QList<TableGroup> &groups)
{
    QList<int> ids;
    for (const TableGroup &group : groups)
        for (const RestrotableDatum &table : group.members)
            ids += table.id;
    return ids;
}

// Those that are ticked, in their own order.
static QCoro::Task<QList<TableGroup>> choose(QList<TableGroup> candidates, QVariantMap words)
{
    QStringList choices;
    for (const TableGroup &group : candidates)
        choices += u"%1 · %2 %3"_s.arg(group.mergedDisplayName(), qsTr("floorseats"),
                                       QString::number(group.capacity()));
    words.insert(u"choices"_s, choices);
    const QVariantList ticked = (co_await Util::showAdaptiveSheet(u"TableChoiceSheet"_s, words)).toList();

    QList<TableGroup> chosen;
    for (int row = 0; row < candidates.size(); ++row)
        if (ticked.contains(row)) chosen += candidates[row];
    co_return chosen;
}

static QString whyNobodySitsAt(const TableGroup &group)
{
    const QString name = group.mergedDisplayName();
    if (group.freeSeats() == 0) return qsTr("floornoseat", {{"name", name}});
    return name + u" • "_s + qsTr("flooroutofservice");
}

QCoro::Task<int> askToAddGuest(int tableId)
{
    const TableGroup group = groupOf(tableId);
    if (!group.takesGuests()) {
        Util::showAdaptiveSheet(u"NoSeatSheet"_s, {{u"message"_s, whyNobodySitsAt(group)}});
        co_return 0;
    }
    const QVariant guestId =
        co_await Util::showAdaptiveSheet(u"AddGuestSheet"_s, {{u"tableId"_s, tableId},
                                                              {u"message"_s, group.mergedDisplayName()},
                                                              {u"freeSeats"_s, group.freeSeats()}});
    co_return guestId.toInt();
}

QCoro::Task<void> askToMerge(int tableId)
{
    const TableGroup own = groupOf(tableId);
    QList<TableGroup> others = allGroups();
    others.removeAll(own);
    if (others.isEmpty()) co_return Util::showSnackBar(qsTr("floornothingtomerge"));

    const QList<TableGroup> chosen =
        co_await choose(others, {{u"title"_s, qsTr("floormergetitle")},
                                 {u"message"_s, qsTr("floormergehint", {{"name", own.mergedDisplayName()}})},
                                 {u"confirm"_s, qsTr("floormerge")}});
    if (!chosen.isEmpty()) co_await RestroTableMerge(tableId, idsOf(chosen));
}

static QCoro::Task<void> performUnmerge(QString groupName, QList<TableGroup> chosen)
{
    QStringList names;
    for (const TableGroup &table : chosen)
        names += table.mergedDisplayName();
    if (co_await dialogs::ask(
            {.title = qsTr("floorunmergequestion"),
             .message = qsTr("floorunmergesummary", {{"tables", names.join(u", "_s)}, {"name", groupName}}),
             .confirm = qsTr("floorconfirm")}))
        co_await RestroTableUnmerge(idsOf(chosen));
}

QCoro::Task<void> askToUnmerge(int tableId)
{
    const TableGroup group = groupOf(tableId);
    QList<TableGroup> candidates;
    for (const RestrotableDatum &table : group.members)
        if (table.mergeGroupId) candidates.append({table.id, {table}});
    if (candidates.isEmpty()) co_return Util::showSnackBar(qsTr("floornothingtounmerge"));

    const QString name = group.mergedDisplayName();
    const QList<TableGroup> chosen =
        co_await choose(candidates, {{u"title"_s, qsTr("floorunmergetitle")},
                                     {u"message"_s, qsTr("floorunmergehint", {{"name", name}})},
                                     {u"confirm"_s, qsTr("floorunmerge")}});
    if (!chosen.isEmpty()) co_await performUnmerge(name, chosen);
}
