#pragma once
#include "business/business_part.h"
#include "server/lists/server_list.h"

// A list that the server has of the selected business. Without one nothing is asked.
//
//     BusinessList<UpiListDatum, &UpiListDatum::id> m_upiIds{[](int business) {
//         return ListSource{.label = "UPIList Api", .path = ApiEndPoints::UPIList(business), ...};
//     }};
template <typename Row, auto Key>
class BusinessList : public ServerList<Row, Key>, public BusinessPart {
public:
    enum Loads { WithBusiness, WhenAsked };

    explicit BusinessList(std::function<ListSource(int business)> source, Loads loads = WithBusiness)
        : ServerList<Row, Key>(
              [source] { return selectedBusiness() ? source(selectedBusiness()) : ListSource(); }),
          m_loads(loads)
    {
    }

    void clear() override { ListLoader::clear(); }

    QCoro::Task<void> reload(int) override
    {
        if (m_loads == WithBusiness) co_await this->load();
    }

private:
    void catchUp(int) override
    {
        if (m_loads == WithBusiness) this->loadOnce(); // whoever made it may have asked already
    }

    const Loads m_loads;
};
