#include "core/deployment.h"
#include "core/start_option.h"
#include "platform/platform_services.h"
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QJsonDocument>
#include <QJsonObject>
#include <QLoggingCategory>

using namespace Qt::StringLiterals;

Q_LOGGING_CATEGORY(deployment, "quorvan.deployment")

static void readInto(QVariantMap &settings, const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) {
        qCWarning(deployment) << "can not be read:" << path;
        return;
    }
    QJsonParseError error;
    QVariantMap given = QJsonDocument::fromJson(file.readAll(), &error).object().toVariantMap();
    if (error.error) qCWarning(deployment) << path << "is not read:" << error.errorString();

    const QString authority = u"extraCertificateAuthority"_s;
    if (const QString relative = given.value(authority).toString(); !relative.isEmpty())
        given[authority] = QDir(QFileInfo(path).canonicalPath()).absoluteFilePath(relative);
    settings.insert(given);
}

static QVariantMap &settings()
{
    static QVariantMap settings = [] {
        QVariantMap settings;
        readInto(settings, u":/settings.json"_s);
        readInto(settings, QCoreApplication::applicationDirPath() + u"/settings.json"_s);
        if (const QString file = startOption(u"--settings"_s); !file.isEmpty()) readInto(settings, file);
        return settings;
    }();
    return settings;
}

QString Deployment::text(const QString &name)
{
    Q_ASSERT_X(settings().contains(name), "Deployment", "every setting is listed in data/settings.json");
    return settings().value(name).toString();
}

bool Deployment::open(const QString &name)
{
    const auto &links = platformServices().linkOpener;
    return links && links->open(QUrl(text(name)));
}

void Deployment::use(const QVariantMap &given)
{
    settings().insert(given);
}
