#pragma once
#include <QHash>
#include <QTranslator>
#include <QVariantMap>

// The texts of the current language. Qt asks it for every qsTr("key") of a screen.
class TranslationService : public QTranslator {
    Q_OBJECT
public:
    static TranslationService &instance();

    // An unknown or empty language counts as English.
    void changeLanguage(const QString &language);
    QString currentLanguage() const { return m_language; }

    // Fills placeholders such as {count} from the arguments. A key without a text is shown itself.
    QString translate(const QString &key, const QVariantMap &args = {}) const;
    static QString fill(const QString &text, const QVariantMap &args);

    QString translate(const char *context, const char *key, const char *comment, int count) const override;
    bool isEmpty() const override { return false; }

private:
    TranslationService();

    QString m_language = QStringLiteral("en");
    QHash<QString, QString> m_texts; // by dotted path
};

// The text of a key, as in QML: qsTr("participants", {{"count", 3}}). Not followed by a later change of
// language.
inline QString qsTr(const QString &key, const QVariantMap &args = {})
{
    return TranslationService::instance().translate(key, args);
}
