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
