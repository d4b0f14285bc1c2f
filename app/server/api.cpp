#include "server/api.h"
#include "core/storage/pref_utils.h"
#include "core/translation_service.h"
#include "core/unfinished_work.h"
#include "server/dio_factory.h"
#include "server/in_background.h"
#include "server/reply_rules.h"
#include "server/session.h"
#include "server/urls.h"
#include <QJsonDocument>
#include <QLoggingCategory>
#include <QUuid>

using namespace Qt::StringLiterals;

Q_LOGGING_CATEGORY(requests, "quorvan.requests")

static QByteArray nameOf(HttpMethod method)
{
    static constexpr const char *names[] = {"GET", "POST", "PUT", "PATCH", "DELETE", "POST"};
    return names[int(method)];
}

// The path may have a query of its own.
static QUrl address(const QString &path, const QJsonObject &parameters)
{
    QString address = Urls::baseurl() + u"api/"_s + path;
    const FormData query(parameters);
    for (const auto &[key, value] : query.fields()) {
        address += address.contains(u'?') ? u'&' : u'?';
        address += QString::fromLatin1(QUrl::toPercentEncoding(key) + '=' + QUrl::toPercentEncoding(value));
    }
    return QUrl(address);
}

// One that takes more than a millisecond to parse.
static bool hasLargeBody(const HttpAnswer &answer)
{
    qsizetype size = 0;
    for (const QByteArray &part : answer.parts)
        size += part.size();
    return size >= 16 * 1024;
}

using ReplyRule = std::function<Reply(const HttpAnswer &, const QJsonValue &content)>;

// Asks on behalf of the present session.
static QCoro::Task<Reply> ask(QString label, HttpMethod method, QNetworkRequest request, QByteArray body,
                              ReplyRule toReply)
{
    std::optional<UnfinishedWork::UnderWay> change;
    if (method != HttpMethod::get && method != HttpMethod::postToRead) change.emplace();
    const HttpLine::Use use = change ? HttpLine::Change : HttpLine::Question;
    const int session = Session::number();
    const HttpAnswer answer = co_await exchange(use, request, nameOf(method), body);
    const QString path = request.url().path();
    if (answer.status)
        qCInfo(requests).noquote() << label << nameOf(method) << path << answer.status;
    else
        qCWarning(requests).noquote() << label << nameOf(method) << path << "no answer:" << answer.error;

    QJsonValue content;
    if (hasLargeBody(answer))
        content = co_await inBackground([answer] { return contentOf(answer); });
    else
        content = contentOf(answer);
    if (session != Session::number()) co_return Reply(Reply::Dropped, u""_s);
    if (answer.status == 401) Session::doubt();
    co_return toReply(answer, content);
}

static const DioFactory &withSession()
{
    DioFactory &factory = DioFactory::instance();
    factory.initialiseHeaders(u"Bearer "_s + PrefUtils::getToken());
    return factory;
}

QCoro::Task<Reply> Api::request(QString label, HttpMethod method, QString path, QJsonObject body)
{
    const bool isChange = method != HttpMethod::get;
    QNetworkRequest request = withSession().json();
    request.setUrl(address(path, isChange ? QJsonObject() : body));
    return ask(label, method, request,
               isChange ? QJsonDocument(body).toJson(QJsonDocument::Compact) : QByteArray(),
               [isChange](const HttpAnswer &answer, const QJsonValue &content) {
                   return replyToRequest(answer, content, isChange);
               });
}

QCoro::Task<Reply> Api::formdatarequest(QString label, HttpMethod method, QString path, FormData form)
{
    if (method == HttpMethod::get) co_return Reply();
    const QByteArray boundary = QUuid::createUuid().toByteArray(QUuid::Id128);
    const std::optional<QByteArray> body = form.multipart(boundary);
    if (!body)
        co_return Reply(Reply::NoAnswer,
                        QJsonObject{{u"status"_s, false}, {u"message"_s, qsTr("fileunreadable")}});

    QNetworkRequest request = withSession().multipart();
    request.setUrl(address(path, {}));
    request.setRawHeader("content-type", "multipart/form-data; boundary=" + boundary);
    co_return co_await ask(label, method, request, *body, replyToForm);
}
