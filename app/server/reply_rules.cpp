#include "server/reply_rules.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/session.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

QJsonValue contentOf(const HttpAnswer &answer)
{
    const QByteArray type = answer.contentType.split(';').first().trimmed().toLower();
    const QByteArray body = answer.body();
    if (body.trimmed().isEmpty()) return u""_s;
    if (!type.endsWith("/json") && !type.endsWith("+json")) return QString::fromUtf8(body);
    const QJsonArray whole = QJsonDocument::fromJson('[' + body + ']').array(); // reads a lone value, too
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

// A page in place of the server's answer, or the error of a gateway that has passed the request on. With 501
// nobody has taken it up.
static bool hidesTheOutcome(int status, const QJsonValue &content)
{
    if (isSuccess(status)) return !content.isObject() && !content.isArray();
    if (status == 500) return !content.isObject();
    return status > 501;
}

static Reply::Outcome outcomeOf(const HttpAnswer &answer, const QJsonValue &content, bool isChange)
{
    if (isLost(answer, content)) return isChange && answer.bodyLeft ? Reply::Uncertain : Reply::NoAnswer;
    if (isChange && answer.status == 503) return Reply::NoAnswer; // a gateway that passes nothing on
    if (isChange && hidesTheOutcome(answer.status, content)) return Reply::Uncertain;
    return answer.status == 401 ? Reply::SignedOut : Reply::Answered;
}

static const QString unknownUser = u"User not found or account In active"_s;

// "Unauthorized" tells a user less than we do.
static QString wordsIn(const HttpAnswer &answer, const QJsonValue &content)
{
    if (!answer.refusal.isEmpty()) return answer.refusal;
    const QString words = Reply(Reply::Answered, content).message();
    const bool isLoggedOut = answer.status == 401 && Session::isOpen();
    return isLoggedOut && words != unknownUser ? QString() : words;
}

static bool isRefusal(int status)
{
    return status == 400 || status == 403 || status == 409 || status == 422;
}

static QJsonValue heldForRequest(const HttpAnswer &answer, const QJsonValue &content)
{
    const QJsonObject failure{{u"status"_s, false}};
    if (isLost(answer, content)) return failure;
    if (isSuccess(answer.status) || (isRefusal(answer.status) && content.isObject())) return content;
    if (answer.status == 401) return u""_s;
    if (answer.status != 500 && answer.status != 502) return failure;
    if (answer.body().trimmed().isEmpty())
        return QJsonObject{{u"status"_s, false}, {u"message"_s, qsTr("servererror")}};
    return content.isUndefined() ? QString::fromUtf8(answer.body()) : content;
}

// A gateway that doesn't find its way to the server has neither the flag nor the words.
static bool isNone(int status, const QJsonValue &content)
{
    const Reply said(Reply::Answered, content);
    return said.refuses() && (status == 200 || (status == 404 && !said.message().isEmpty()));
}

Reply replyToRequest(const HttpAnswer &answer, const QJsonValue &content, bool isChange)
{
    return Reply(outcomeOf(answer, content, isChange), heldForRequest(answer, content))
        .saying(wordsIn(answer, content))
        .sayingNone(isNone(answer.status, content));
}

static QJsonValue heldForForm(const HttpAnswer &answer, const QJsonValue &content)
{
    if (isLost(answer, content)) return u""_s;
    if (isSuccess(answer.status)) return content;
    return (isRefusal(answer.status) || answer.status == 500) && content.isObject() ? content : u""_s;
}

Reply replyToForm(const HttpAnswer &answer, const QJsonValue &content)
{
    const int status = answer.status;
    const QString words =
        status == 301 ? reading::value<QString>(content[u"error"]) : wordsIn(answer, content);
    const Reply reply = Reply(outcomeOf(answer, content, true), heldForForm(answer, content)).saying(words);

    const bool isUnknownUser = status == 401 && words == unknownUser;
    if (!isUnknownUser && status != 301 && status != 402 && status != 404 && status != 405) return reply;
    utils::showWarning(reply.failure());
    return reply.told();
}
