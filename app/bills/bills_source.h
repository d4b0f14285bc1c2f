#pragma once
#include "server/lists/list_source.h"

// The bills of a business, the newest first; `only` narrows them to a party and to types.
inline ListSource billsOf(int business, QJsonObject only = {},
                          ListSource::Pages pages = ListSource::AsFarAsRead)
{
    using namespace Qt::StringLiterals;
    only.insert(u"business_id"_s, business);
    return {.label = u"getbilllist Api"_s,
            .path = u"bills"_s,
            .parameters = only,
            .rows = "data/bills",
            .pages = pages,
            .paging = "data"};
}

// For whoever looks through many of them. A server that overlooks it sends its usual pages.
inline QJsonObject inLongPages(QJsonObject only)
{
    only.insert(QStringLiteral("limit"), 1000);
    return only;
}
