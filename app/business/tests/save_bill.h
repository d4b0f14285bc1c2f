#pragma once
#include "business/add_busines_provider.h"
#include "server/api.h"
#include "testing/testing.h"

// A bill that another till saves in the selected business. Gives its id, or 0.
inline int saveBill(FormData form)
{
    form.add("bussiness_id", business->selectedBusiness().recordId);
    const Reply reply = await(Api::formdatarequest("another till", HttpMethod::post, "bills/save", form));
    const QJsonValue saved = reply.content()["data"];
    return reading::value<int>(saved.isObject() ? saved["id"] : saved);
}

// One of one line for party 1.
inline int saveBill(int type, QDate day, int rate, int original = 0)
{
    return saveBill({{"bill_type", type},
                     {"party_id", 1},
                     {"ref_bill_id", original},
                     {"invoice_date", day.toString(Qt::ISODate)},
                     {"products", QString(R"([{"stock_id": 3, "quantity": "1", "rate": %1}])").arg(rate)}});
}
