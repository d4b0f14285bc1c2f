#include "restaurant/records/table_head.h"

void TableHead::fields(Fields &json)
{
    json.required("id", id);
    json("table_name", tableName);
    json("table_code", tableCode);
    json("capacity", capacity);
    json("merge_group_id", mergeGroupId);
}
