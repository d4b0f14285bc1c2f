#pragma once
#include "server/reply.h"

// The envelope in which a form may be answered, for a caller that does not want the raw reply:
//
//     const auto response = BaseResponse::unwrap(co_await Api::formdatarequest(label, method, path, form));
struct BaseResponse {
    std::optional<int> success;
    QJsonValue data;
    std::optional<QStringList> error;

    static std::optional<BaseResponse> unwrap(const Reply &reply); // none: it failed, and the user was told
    static BaseResponse fromJson(const QJsonObject &json);
    QJsonObject toJson() const;
};
