#include "bills/get_bill.h"
#include "business/add_busines_provider.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/api.h"

using namespace Qt::StringLiterals;

QCoro::Task<std::optional<Bill>> getgetbill(PathId key)
{
    const int askedIn = business->id();
    const Reply reply =
        co_await Api::request(u"getbill Api"_s, HttpMethod::get, u"bills/getbill/"_s + key.text);
    if (askedIn != business->id()) co_return std::nullopt;
    if (!reply.succeeded()) {
        utils::showWarning(reply.failure());
        co_return std::nullopt;
    }

    const QJsonValue sent = reply.content()[u"data"][u"bill"];
    std::optional<Bill> bill = sent[u"bill_items"].isArray() ? Bill::fromJson(sent.toObject()) : std::nullopt;
    if (!bill) utils::showWarning(qsTr(u"billunreadable"_s));
    co_return bill;
}
