#include "restaurant/masters/table_changes.h"
#include "core/translation_service.h"
#include "restaurant/announcements.h"
#include "restaurant/restaurant_provider.h"
#include "server/api_end_points.h"

using namespace Qt::StringLiterals;

static const QString tablesChanged = u"addguest"_s; // there is no action of its own for that

static QString pathOf(int tableId)
{
    return tableId ? ApiEndPoints::DeleteTable(tableId) : u"pos/table"_s;
}

QCoro::Task<ChangeOutcome> RestroTableCreate(const TableInput &table)
{
    const QString code = table.tableCode.trimmed();
    return changeBusiness({.label = u"RestroTableCreate Api"_s,
                           .method = table.id ? HttpMethod::put : HttpMethod::post,
                           .path = pathOf(table.id),
                           .body = {{u"table_name"_s, table.tableName.trimmed()},
                                    {u"table_code"_s, code.isEmpty() ? QJsonValue() : code},
                                    {u"capacity"_s, table.capacity}},
                           .failure = qsTr("tablenotsaved"),
                           .announce = announcing(tablesChanged),
                           .reload = refreshRestaurant});
}

QCoro::Task<ChangeOutcome> RestroDeleteTable(int tableId)
{
    return changeBusiness({.label = u"RestroDeleteTable Api"_s,
                           .method = HttpMethod::delete_,
                           .path = pathOf(tableId),
                           .failure = qsTr("tablenotdeleted"),
                           .announce = announcing(tablesChanged),
                           .reload = refreshRestaurant});
}
