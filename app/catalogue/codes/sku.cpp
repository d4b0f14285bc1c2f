#include "catalogue/codes/sku.h"
#include "server/live/chat_user_list_provider.h"
#include "server/record.h"

using namespace Qt::StringLiterals;

static QCoro::Task<QJsonValue> ask(const QString &event, const QJsonObject &question)
{
    return liveChannel->socket()->ask(event, question, std::chrono::seconds(8));
}

QCoro::Task<QString> generateSku()
{
    const QJsonValue answer = co_await ask(u"sku:generate"_s, {});
    co_return answer[u"status"] == true ? reading::value<QString>(answer[u"sku"]) : QString();
}

QCoro::Task<std::optional<bool>> isSkuAvailable(QString sku, int stockId)
{
    QJsonObject question{{u"sku"_s, sku}};
    if (stockId) question.insert(u"stock_id"_s, stockId);
    const QJsonValue answer = co_await ask(u"sku:check"_s, question);
    co_return reading::value<std::optional<bool>>(answer[u"available"]);
}
