#include "core/translation_provider.h"
#include "core/translation_service.h"
#include <QFile>
#include <QJsonDocument>
#include <QJsonObject>

QString TranslationProvider::currentLang() const
{
    return TranslationService::instance().currentLanguage();
}

QVariantMap TranslationProvider::languages()
{
    QFile file(QStringLiteral(":/languages.json"));
    file.open(QFile::ReadOnly);
    return QJsonDocument::fromJson(file.readAll()).object().toVariantMap();
}

void TranslationProvider::changeLanguage(const QString &language)
{
    TranslationService::instance().changeLanguage(language);
    Q_EMIT changed();
}

QString TranslationProvider::fill(const QString &text, const QVariantMap &args)
{
    return TranslationService::fill(text, args);
}

QString TranslationProvider::listed(const QString &name, const QString &code)
{
    const QString key = QStringLiteral("name ") + name.trimmed().toLower(), word = qsTr(key);
    QStringList behind{code, word == key ? QString() : word};
    behind.removeAll(QString());
    return behind.isEmpty() ? name : QStringLiteral("%1 (%2)").arg(name, behind.join(QStringLiteral(", ")));
}
