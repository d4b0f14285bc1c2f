#include "core/translation_service.h"
#include "core/assets.h"
#include "core/storage/data_folder.h"
#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QJsonDocument>
#include <QJsonObject>
#include <QLoggingCategory>
#include <QRegularExpression>

using namespace Qt::StringLiterals;

Q_LOGGING_CATEGORY(translations, "quorvan.translations")

static QString shippedFile(const QString &language)
{
    return Assets::path(u"i18n/%1.json"_s.arg(language));
}

// A shop's own texts, which go before ours.
static QString savedFile(const QString &language)
{
    const QDir folder(DataFolder::documents() + u"/i18n"_s);
    folder.mkpath(u"."_s);
    return folder.filePath(language + u".json"_s);
}

static QJsonObject read(const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) return {};
    const QJsonDocument document = QJsonDocument::fromJson(file.readAll());
    if (!document.isObject()) qCWarning(translations) << "damaged:" << path;
    return document.object();
}

static void addTexts(QHash<QString, QString> &texts, const QJsonObject &group, const QString &path = {})
{
    for (auto member = group.begin(); member != group.end(); ++member) {
        if (member.key().contains(u'.')) continue; // no path leads to it
        if (member->isString()) texts.insert(path + member.key(), member->toString());
        if (member->isObject()) addTexts(texts, member->toObject(), path + member.key() + u'.');
    }
}

TranslationService &TranslationService::instance()
{
    static TranslationService service;
    return service;
}

TranslationService::TranslationService()
{
    QCoreApplication::installTranslator(this);
}

void TranslationService::changeLanguage(const QString &language)
{
    const bool known = QFile::exists(shippedFile(language)) || QFile::exists(savedFile(language));
    m_language = known ? language : u"en"_s;

    // Later ones go before earlier ones, text by text, so that one that is missing or damaged hides nothing.
    m_texts.clear();
    addTexts(m_texts, read(shippedFile(u"en"_s)));
    if (m_language != u"en") addTexts(m_texts, read(shippedFile(m_language)));
    addTexts(m_texts, read(savedFile(m_language)));
}

QString TranslationService::translate(const QString &key, const QVariantMap &args) const
{
    const auto text = m_texts.constFind(key);
    return text == m_texts.constEnd() ? key : fill(*text, args);
}

QString TranslationService::translate(const char *, const char *key, const char *, int) const
{
    return m_texts.value(QString::fromUtf8(key)); // null: Qt shows the key
}

// Signs for right-to-left writing that a name brings along would turn the amount behind it around.
static QString withoutDirections(QString value)
{
    return value.removeIf([](QChar sign) {
        return (sign >= u'\u202A' && sign <= u'\u202E') || (sign >= u'\u2066' && sign <= u'\u2069');
    });
}

QString TranslationService::fill(const QString &text, const QVariantMap &args)
{
    if (args.isEmpty()) return text;
    static const QRegularExpression placeholder(u"\\{([^{}]+)\\}"_s);
    QString filled;
    qsizetype end = 0;
    for (const QRegularExpressionMatch &match : placeholder.globalMatch(text)) {
        filled += QStringView(text).mid(end, match.capturedStart() - end);
        filled += withoutDirections(args.value(match.captured(1), match.captured()).toString());
        end = match.capturedEnd();
    }
    return filled += QStringView(text).mid(end);
}
