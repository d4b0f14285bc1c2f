#pragma once
#include "business/business_list.h"

// Settings that a server may have only once they were saved. While none have ever come, its refusal is the
// news that there are none; later it is a failure, and those that are known stay.
template <typename Row, auto Key>
class SettingsList : public BusinessList<Row, Key> {
public:
    using BusinessList<Row, Key>::BusinessList;

protected:
    virtual bool haveCome() const { return this->count() > 0; }

    ListPage pageOf(const ListSource &source, int page, const Reply &reply) override
    {
        if (reply.saysNone() && !haveCome()) return {QJsonArray()};
        return BusinessList<Row, Key>::pageOf(source, page, reply);
    }
};
