#include "stock/stock_source.h"

using namespace Qt::StringLiterals;

ListSource stockSource(int business, const QString &search)
{
    constexpr int pageSize = 1000;
    QJsonObject query{{u"shop_id"_s, QString::number(business)}, {u"limit"_s, pageSize}};
    for (const auto filter :
         {"product_id"_L1, "variant_id"_L1, "search"_L1, "tracking_type"_L1, "low_stock"_L1})
        query.insert(filter, QJsonValue::Null); // the server expects them all
    if (!search.isEmpty()) query.insert(u"search"_s, search);
    return askedFor(PosType::Till, {.label = u"Stock_list Api"_s,
                                    .path = u"product/stock/list"_s,
                                    .parameters = query,
                                    .rows = "data/data",
                                    .pages = ListSource::All,
                                    .fullPage = pageSize,
                                    .paging = "data/pagination",
                                    .entryId = "stock_id"});
}

ListSource askedFor(PosType type, ListSource source)
{
    source.parameters.insert(u"pos_type"_s, QString::number(int(type)));
    return source;
}
