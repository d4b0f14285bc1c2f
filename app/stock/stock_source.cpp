#include "stock/stock_source.h"

using namespace Qt::StringLiterals;

ListSource stockSource(int business, const QString &search)
{
    constexpr int pageSize = 1000;
    QJsonObject query{
        {u"shop_id"_s, QString::number(business)}, {u"limit"_s, pageSize}, {u"pos_type"_s, u"1"_s}};
    for (const auto filter :
         {"product_id"_L1, "variant_id"_L1, "search"_L1, "tracking_type"_L1, "low_stock"_L1})
        query.insert(filter, QJsonValue::Null); // the server expects them all
    if (!search.isEmpty()) query.insert(u"search"_s, search);
    return {.label = u"Stock_list Api"_s,
            .path = u"product/stock/list"_s,
            .parameters = query,
            .rows = "data/data",
            .pages = ListSource::All,
            .fullPage = pageSize};
}
