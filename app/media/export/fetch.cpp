#include "media/export/fetch.h"
#include "components/files/new_files.h"
#include "components/pictures/picture_provider.h"
#include "components/pictures/received_picture.h"
#include "core/smart_ssl_override.h"
#include <QCoroFuture>
#include <QCoroSignal>
#include <QImageReader>
#include <QNetworkReply>
#include <QRegularExpression>
#include <QSaveFile>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

// Only letters and digits: the address is not to choose where the file lies.
static QString extensionOf(const QUrl &address, MediaKind kind)
{
    static const QRegularExpression ending(u"\\.([A-Za-z0-9]{1,8})\\z"_s);
    const QString own = ending.match(address.path()).captured(1);
    return !own.isEmpty() ? own : kind == MediaKind::video ? u"mp4"_s : u"jpg"_s;
}

// A gateway's page comes with status 200, too.
static bool isPicture(QString path)
{
    QFile file(path);
    QImageReader reader;
    return file.open(QIODevice::ReadOnly) && openReceived(reader, &file);
}

QCoro::Task<QString> downloadUrlToTemp(QUrl address, MediaKind kind)
{
    QSaveFile file(NewFiles::temporary(u"share"_s, extensionOf(address, kind)));
    if (!file.open(QIODevice::WriteOnly | QIODevice::Unbuffered)) co_return {};

    const std::unique_ptr<QNetworkAccessManager, QScopedPointerDeleteLater> client(
        SmartSSLOverride::createHttpClient(nullptr));
    QNetworkRequest request(address);
    request.setTransferTimeout(30000);
    QNetworkReply *reply = client->get(request);
    QObject::connect(reply, &QNetworkReply::readyRead, &file, [&] { file.write(reply->readAll()); });
    co_await qCoro(reply, &QNetworkReply::finished);

    const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (reply->error() != QNetworkReply::NoError || status != 200) {
        qInfo("Download URL error: %d, status %d", int(reply->error()), status);
        co_return {};
    }
    if (!file.commit()) co_return {};
    if (kind == MediaKind::video ||
        co_await QtConcurrent::run(PictureProvider::workers(), isPicture, file.fileName()))
        co_return file.fileName();
    QFile::remove(file.fileName());
    co_return {};
}
