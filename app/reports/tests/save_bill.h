#pragma once
#include "server/api.h"
#include "testing/testing.h"

// A bill of one line in business 1. Gives its id, or 0.
inline int saveBill(int type, QDate day, int rate, int original = 0)
{
    const FormData form{{"bussiness_id", 1},
                        {"bill_type", type},
                        {"party_id", 1},
                        {"ref_bill_id", original},
                        {"invoice_date", day.toString(Qt::ISODate)},
                        {"products", QString(R"([{"stock_id": 3, "quantity": "1", "rate": %1}])").arg(rate)}};
    return await(Api::formdatarequest("save", HttpMethod::post, "bills/save", form))
        .value<int>("data")
        .value_or(0);
}
