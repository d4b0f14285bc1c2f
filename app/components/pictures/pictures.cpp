#include "components/pictures/pictures.h"
#include "components/pictures/picture_provider.h"
#include "core/assets.h"
#include "server/urls.h"

using namespace Qt::StringLiterals;

Pictures *Pictures::create(QQmlEngine *engine, QJSEngine *)
{
    engine->addImageProvider(u"pictures"_s, new PictureProvider);
    return &appContainer.read(pictures);
}

QUrl Pictures::address(const QString &image)
{
    const QString path = image.trimmed();
    if (path.isEmpty() || path.compare("null"_L1, Qt::CaseInsensitive) == 0) return {};
    if (path.startsWith("assets/"_L1)) return Assets::url(path.sliced(7));
    if (path.contains(u'\\')) return QUrl::fromLocalFile(path);
    const QUrl url(path);
    if (!url.isRelative()) return url;
    return QUrl(Urls::baseurl()).resolved(QUrl(path.startsWith(u'/') ? path.sliced(1) : path));
}

QUrl Pictures::source(const QString &image, qreal corner, bool cover, const QColor &tint)
{
    const QUrl url = address(image);
    return url.isEmpty() ? QUrl() : PictureWish{url, corner, cover, tint}.toSource();
}

void Pictures::forget()
{
    PictureProvider::forget();
}
