#include "restaurant/records/table_head.h"
#include "core/translation_service.h"

QString TableHead::title() const
{
    if (!tableName.isEmpty()) return tableName;
    return tableCode.isEmpty() ? qsTr("unnamedtable") : tableCode;
}

void TableHead::fields(Fields &json)
{
    json.required("id", id);
    json("table_name", tableName);
    json("table_code", tableCode);
    json("capacity", capacity);
    json("merge_group_id", mergeGroupId);
    json("business_id", businessId);
    json("status", status);
    json("floor", floor);
    json("zone", zone);
    json("sort_order", sortOrder);
    json("is_active", isActive);
    json("current_session_id", currentSessionId);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
}
