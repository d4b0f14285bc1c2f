#include "server/base_response.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

static std::nullopt_t fail(const QString &words)
{
    if (!words.isEmpty()) utils::handleApiError(words);
    return std::nullopt;
}

std::optional<BaseResponse> BaseResponse::unwrap(const Reply &reply)
{
    if (reply.outcome() != Reply::Answered || reply.body().isEmpty())
        return fail(reply.failure(qsTr("wrongatapi")));

    const BaseResponse response = fromJson(reply.body());
    if (response.success != 0) return response;
    const QString reason = response.error.value_or(QStringList()).value(0);
    return fail(reason.isEmpty() ? qsTr("wentwrong") : reason);
}

BaseResponse BaseResponse::fromJson(const QJsonObject &json)
{
    return {reading::value<std::optional<int>>(json["success"]), json["data"],
            reading::value<std::optional<QStringList>>(json["error"])};
}

QJsonObject BaseResponse::toJson() const
{
    QJsonObject json{{u"success"_s, reading::written(success)}};
    if (!data.isNull() && !data.isUndefined()) json.insert(u"data"_s, data);
    if (error) json.insert(u"error"_s, reading::written(*error));
    return json;
}
