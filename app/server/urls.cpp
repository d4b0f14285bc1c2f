/*
 * Takes the server's roots from the deployment's texts; without a root for links, the one for REST
 * calls serves both.
 */
#include "server/urls.h"
#include "core/deployment.h"

static QString withSlash(const QString &root)
{
    return root.endsWith(u'/') ? root : root + u'/';
}

QString Urls::baseurl()
{
    return withSlash(Deployment::text(QStringLiteral("serverRoot")));
}

QString Urls::deeplinkurl()
{
    const QString root = Deployment::text(QStringLiteral("deepLinkRoot"));
    // Checked before the slash is added, since withSlash() makes "/" of an empty root.
    return root.isEmpty() ? baseurl() : withSlash(root);
}
