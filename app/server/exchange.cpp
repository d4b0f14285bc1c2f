#include "server/exchange.h"
#include "core/smart_ssl_override.h"
#include "server/sent_once.h"
#include <QCoroNetworkReply>
#include <QElapsedTimer>
#include <QRegularExpression>
#include <QScopeGuard>

// Gives up on a reply that has gone silent. A GET on an open connection shows no sign of being sent. When the
// computer has slept, the limit is over before anything is read, so there is a last look at what has come.
static void limitSilence(QNetworkReply *reply, bool isSeenToLeave)
{
    static constexpr std::chrono::milliseconds lastLook(999);
    auto *timer = new QTimer(reply);
    timer->setSingleShot(true);
    timer->start(isSeenToLeave ? connectLimit : silenceLimit);
    const auto goOn = [timer] { timer->start(silenceLimit); };
    QObject::connect(reply, &QNetworkReply::encrypted, timer, goOn);
    QObject::connect(reply, &QNetworkReply::uploadProgress, timer, goOn);
    QObject::connect(reply, &QNetworkReply::metaDataChanged, timer, goOn);
    QObject::connect(reply, &QNetworkReply::downloadProgress, timer, goOn);
    QObject::connect(timer, &QTimer::timeout, reply, [timer, reply] {
        if (timer->intervalAsDuration() == lastLook) return reply->abort();
        timer->start(lastLook);
    });
}

static QUrl origin(const QUrl &url)
{
    QUrl origin =
        url.adjusted(QUrl::RemoveUserInfo | QUrl::RemovePath | QUrl::RemoveQuery | QUrl::RemoveFragment);
    origin.setPort(url.port(url.scheme() == QStringLiteral("https") ? 443 : 80));
    return origin;
}

// Where a reply sends us on to: the same server, or nowhere.
static QUrl redirection(const QNetworkReply *reply, int status)
{
    static constexpr int redirects[] = {301, 302, 303, 307, 308};
    if (std::ranges::find(redirects, status) == std::end(redirects) || !reply->hasRawHeader("location"))
        return {};
    const QUrl location = reply->url().resolved(QUrl::fromEncoded(reply->rawHeader("location")));
    return origin(location) == origin(reply->url()) ? location : QUrl();
}

// Whether the server's answer arrived whole. Qt has errors for failures on the way and for HTTP statuses
// alike.
static bool isComplete(const QNetworkReply *reply)
{
    switch (reply->error()) {
    case QNetworkReply::NoError:
        return true;
    case QNetworkReply::ContentReSendError:
    case QNetworkReply::ProtocolUnknownError:
    case QNetworkReply::ProtocolFailure:
        return false;
    default:
        return reply->error() >= QNetworkReply::ContentAccessDenied;
    }
}

// The server counts from its answer until the next request has reached it. The ways there and back take no
// longer than this exchange did.
static std::chrono::milliseconds restAllowedBy(const QNetworkReply *reply, std::chrono::milliseconds exchange)
{
    using namespace std::chrono;
    static const QRegularExpression timeout(QStringLiteral("\\btimeout *= *(\\d+)"),
                                            QRegularExpression::CaseInsensitiveOption);
    const auto said = timeout.match(QString::fromLatin1(reply->rawHeader("keep-alive")));
    if (!said.hasMatch()) return idleLimit;
    const auto left = seconds(said.captured(1).toInt()) - seconds(1) - exchange;
    return std::clamp<milliseconds>(left, 0ms, idleLimit);
}

QCoro::Task<HttpAnswer> exchange(HttpLine::Use use, QNetworkRequest request, QByteArray method,
                                 QByteArray body)
{
    request.setAttribute(QNetworkRequest::DoNotBufferUploadDataAttribute, true);
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
    request.setAttribute(QNetworkRequest::Http2AllowedAttribute, false); // it sends again by rules of its own
    request.setHeader(QNetworkRequest::ContentLengthHeader, body.size());
    // Nothing of one session may travel with the next.
    request.setAttribute(QNetworkRequest::CookieLoadControlAttribute, QNetworkRequest::Manual);
    request.setAttribute(QNetworkRequest::CookieSaveControlAttribute, QNetworkRequest::Manual);
    request.setAttribute(QNetworkRequest::AuthenticationReuseAttribute, QNetworkRequest::Manual);

    HttpLine *line = co_await HttpLine::take(use);
    const auto end = qScopeGuard([line] { line->giveBack(); });
    HttpAnswer answer;
    for (int redirects = 0; redirects <= 5; ++redirects) {
        QElapsedTimer time;
        time.start();
        auto *upload = new SentOnce(body);
        const QPointer<QNetworkReply> reply = line->client()->sendCustomRequest(request, method, upload);
        upload->setParent(reply);
        limitSilence(reply, method != "GET" || !line->isOpen());
        answer.parts.clear();
        qint64 room = replyLimit;
        const auto takePart = [&answer, &room, from = reply.data()] {
            answer.parts += from->read(from->bytesAvailable()); // without a copy
            room -= answer.parts.last().size();
            if (room < 0) from->abort();
        };
        QObject::connect(reply, &QNetworkReply::readyRead, reply, takePart);
        QObject::connect(reply, &QNetworkReply::sslErrors, reply, [&answer](const QList<QSslError> &errors) {
            answer.refusal = SmartSSLOverride::reasonOf(errors);
        });
        co_await reply.data();

        reply->deleteLater();
        answer.bodyLeft = upload->hasBegun();
        if (!isComplete(reply)) {
            answer.status = 0;
            answer.error = reply->errorString();
            answer.parts.clear();
            break;
        }
        answer.status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
        answer.contentType = reply->header(QNetworkRequest::ContentTypeHeader).toByteArray();
        takePart();
        line->mayRest(restAllowedBy(reply, std::chrono::milliseconds(time.elapsed())));

        const QUrl next = method == "GET" ? redirection(reply, answer.status) : QUrl();
        if (next.isEmpty()) break;
        request.setUrl(next);
    }
    co_return answer;
}
