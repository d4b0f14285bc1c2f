#include "core/translation_provider.h"
#include "core/translation_service.h"

QString TranslationProvider::currentLang() const
{
    return TranslationService::instance().currentLanguage();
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
