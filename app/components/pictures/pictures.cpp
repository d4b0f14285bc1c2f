#include "components/pictures/pictures.h"
#include "components/pictures/picture_provider.h"
#include "core/assets.h"
#include "server/urls.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

Pictures *Pictures::create(QQmlEngine *engine, QJSEngine *)
{
    engine->addImageProvider(u"pictures"_s, new PictureProvider);
    return &appContainer.read(pictures);
}

QUrl Pictures::address(const QString &image)
{
    static const QRegularExpression leadingSlashes(u"^/+"_s);
    QString path = image.trimmed().replace(u'\\', u'/');
    if (path.isEmpty() || path.compare("null"_L1, Qt::CaseInsensitive) == 0) return {};
    if (path.startsWith("assets/"_L1)) return path.contains(".."_L1) ? QUrl() : Assets::url(path.sliced(7));

    const QUrl url = QUrl(Urls::baseurl()).resolved(QUrl(path.remove(leadingSlashes)));
    return url.scheme() == "https"_L1 || url.scheme() == "http"_L1 ? url : QUrl();
}

QUrl Pictures::source(const QString &image, const QString &file, qreal corner, bool cover, const QColor &tint)
{
    const QUrl url = file.isEmpty() ? address(image) : QUrl::fromLocalFile(file);
    return url.isEmpty() ? QUrl() : PictureWish{url, corner, cover, tint}.toSource();
}

void Pictures::forget()
{
    PictureProvider::forget();
}
