#pragma once
#include "core/provider.h"
#include <QVariantMap>

class TranslationProvider;
inline constexpr Provider<TranslationProvider> translationProvider;

// The language of the screens. Every qsTr() in a binding follows a change at once; what C++ made from texts
// is made anew on changed().
class TranslationProvider : public QObject {
    Q_OBJECT
    QML_NAMED_ELEMENT(Texts)
    QML_SINGLETON
    Q_PROPERTY(QString currentLang READ currentLang NOTIFY changed)
    Q_PROPERTY(QVariantMap languages READ languages CONSTANT) // that there are: their names by their codes
public:
    QUORVAN_PROVIDED(TranslationProvider, translationProvider)
    QString currentLang() const;
    static QVariantMap languages();
    Q_INVOKABLE void changeLanguage(const QString &language);

    // Texts.fill(qsTr("participants"), {count: 3})
    Q_INVOKABLE static QString fill(const QString &text, const QVariantMap &args);

    // A name that the server gives, as a list to choose from shows it: with its code, and with our word for
    // it if the language has one under "name gram". "Gram (GM, ग्राम)"
    Q_INVOKABLE static QString listed(const QString &name, const QString &code = {});

Q_SIGNALS:
    void changed();

private:
    TranslationProvider() = default;
};
