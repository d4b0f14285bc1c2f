#include "server/reply_rules.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

QJsonValue contentOf(const HttpAnswer &answer)
{
    const QByteArray type = answer.contentType.split(';').first().trimmed().toLower();
    if (answer.body.trimmed().isEmpty()) return u""_s;
    if (!type.endsWith("/json") && !type.endsWith("+json")) return QString::fromUtf8(answer.body);
    const QJsonArray whole =
        QJsonDocument::fromJson('[' + answer.body + ']').array(); // reads a lone value, too
    return whole.size() == 1 ? whole.first() : QJsonValue(QJsonValue::Undefined);
}

static bool isSuccess(int status)
{
    return status >= 200 && status < 300;
}

// Nothing came back, or a success that can't be read.
static bool isLost(const HttpAnswer &answer, const QJsonValue &content)
{
    return answer.status == 0 || (isSuccess(answer.status) && content.isUndefined());
}

Reply replyToRequest(const HttpAnswer &answer, const QJsonValue &content, bool isChange)
{
    const QJsonObject failure{{u"status"_s, false}};
    if (isLost(answer, content))
        return {isChange && answer.bodyLeft ? Reply::Uncertain : Reply::NoAnswer, failure};
    if (isSuccess(answer.status)) return {Reply::Answered, content};

    switch (answer.status) {
    case 401:
        return {Reply::SignedOut, u""_s};
    case 400:
    case 403:
    case 409:
    case 422:
        return {Reply::Answered, content.isObject() ? content : failure};
    case 500:
    case 502:
        if (!answer.body.trimmed().isEmpty())
            return {Reply::Answered, content.isUndefined() ? QString::fromUtf8(answer.body) : content};
        return {Reply::Answered, QJsonObject{{u"status"_s, false}, {u"message"_s, qsTr("servererror")}}};
    default:
        return {Reply::Answered, failure};
    }
}

// The server's own words, or ours where it has none.
static void warn(const QJsonValue &content, const QString &key)
{
    QString text;
    reading::read(content.toObject().value(key), text);
    utils::showWarning(text.isEmpty() ? qsTr("wentwrong") : text);
}

Reply replyToForm(const HttpAnswer &answer, const QJsonValue &content)
{
    if (isLost(answer, content)) return {answer.bodyLeft ? Reply::Uncertain : Reply::NoAnswer, u""_s};
    if (isSuccess(answer.status)) return {Reply::Answered, content};

    switch (answer.status) {
    case 401:
        if (content.toObject().value(u"message"_s) == u"User not found or account In active"_s)
            warn(content, u"message"_s);
        return {Reply::SignedOut, u""_s};
    case 301:
        warn(content, u"error"_s);
        break;
    case 402:
    case 404:
    case 405:
    case 502:
        warn(content, u"message"_s);
        break;
    case 400:
    case 403:
    case 409:
    case 422:
    case 500:
        if (content.isObject()) return {Reply::Answered, content};
        break;
    }
    return {Reply::Answered, u""_s};
}
