/*
 * Searches for pictures by words and fetches the one that is chosen. ImageSearch keeps only hits
 * with an https address, and hits() lists them in the same order, so the index that QML gives to
 * choose() fits m_searchImages. take then downloads the picture, has it decoded on a worker thread
 * and closes the page with it. A QPointer tells after the waits whether the object still exists.
 */
#include "catalogue/pictures/picture_search.h"
#include "components/pictures/picture_provider.h"
#include "components/pictures/received_picture.h"
#include "core/pages/this_page.h"
#include "core/smart_ssl_override.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include <QCoroFuture>
#include <QCoroNetworkReply>
#include <QTimer>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

static bool isHttps(const QString &address)
{
    const QUrl url(address);
    return url.scheme() == u"https" && !url.host().isEmpty();
}

// The address is anybody's, so the request has nothing of our session. Empty: it did not come, or is too
// large.
static QCoro::Task<QByteArray> download(QString address)
{
    constexpr qint64 mostBytes = 10 * 1024 * 1024;
    // The client owns its reply, so it has to live until the end of the coroutine. It is deleted
    // later because a signal of that reply may be what resumes us.
    const std::unique_ptr<QNetworkAccessManager, QScopedPointerDeleteLater> client(
        SmartSSLOverride::createHttpClient(nullptr));
    QNetworkRequest request{QUrl(address)};
    // Redirects are followed, but not from https down to http.
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::NoLessSafeRedirectPolicy);
    QNetworkReply *reply = client->get(request);
    // With the reply as context nothing is called if it is gone before the 60 seconds are over. An
    // abort counts as an error, so the result is empty.
    QTimer::singleShot(std::chrono::seconds(60), reply, &QNetworkReply::abort);
    QObject::connect(reply, &QNetworkReply::readyRead, reply, [reply] {
        // Nothing is read before the end, so bytesAvailable() is all that has come so far. This
        // holds the limit even if no size was announced.
        if (reply->bytesAvailable() > mostBytes) reply->abort();
    });
    co_await reply;
    co_return reply->error() == QNetworkReply::NoError ? reply->readAll() : QByteArray();
}

static QImage decoded(const QByteArray &bytes)
{
    constexpr int side = 1024;
    const QImage picture = readReceived(bytes);
    // Pictures are only made smaller: 4096 by 2048 becomes 1024 by 512, and 800 by 600 stays. A
    // null picture has the size 0 and is returned as it is.
    if (std::max(picture.width(), picture.height()) <= side) return picture;
    return picture.scaled(side, side, Qt::KeepAspectRatio, Qt::SmoothTransformation);
}

QCoro::Task<bool> PictureSearch::ImageSearch(QString query)
{
    if (query.trimmed().isEmpty()) co_return false;
    const QPointer self = this;
    const Loading loading = dialogs::showLoading();
    const Reply reply = co_await Api::request(u"imagesearch Api"_s, HttpMethod::postToRead, u"qelt/search"_s,
                                              {{u"query"_s, query.trimmed()}});
    if (!self) co_return false;
    if (!reply.succeeded("success")) {
        utils::showToast(reply.toQuestion().failure(qsTr("picturesearchfailed")));
        co_return false;
    }
    m_searchImages = reply.list<SearchImageDatum>("data");
    m_searchImages.removeIf([](const SearchImageDatum &hit) { return !isHttps(hit.imageUrl); });
    // Set only by a successful reply, so an empty list before the first one doesn't pass for a
    // search that found nothing.
    m_hasSearched = true;
    Q_EMIT changed();
    co_return true;
}

QVariantList PictureSearch::hits() const
{
    QVariantList hits;
    for (const SearchImageDatum &hit : m_searchImages)
        hits.append(QVariantMap{{u"title"_s, hit.title},
                                {u"image"_s, isHttps(hit.thumbnail) ? hit.thumbnail : hit.imageUrl}});
    return hits;
}

QCoro::Task<void> PictureSearch::take(QString address)
{
    const QPointer self = this;
    const Loading loading = dialogs::showLoading();
    const QByteArray bytes = co_await download(address);
    const QImage picture = co_await QtConcurrent::run(PictureProvider::workers(), decoded, bytes);
    if (!self) co_return;
    if (picture.isNull()) co_return utils::showWarning(qsTr("picturenotfetched"));
    ThisPage::close(this, picture);
}
