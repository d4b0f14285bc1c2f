#include "core/storage/protected_token.h"
#include "core/storage/data_folder.h"
#include "platform/platform_services.h"
#include <QCryptographicHash>

using namespace Qt::StringLiterals;

static QString &held()
{
    static QString token;
    return token;
}

// Each data folder is a device of its own, so it has a token of its own.
static QString credentialKey()
{
    if (DataFolder::isDefault()) return u"token"_s;
    const QByteArray folder = DataFolder::path().toUtf8();
    return u"token-"_s +
           QString::fromLatin1(QCryptographicHash::hash(folder, QCryptographicHash::Sha256).toHex().left(16));
}

// Writes one after the other, so that the latest token is the one that stays.
static QCoro::Task<void> save()
{
    static bool saving = false;
    if (saving) co_return;
    saving = true;
    QString saved;
    do {
        saved = held();
        const bool kept =
            !saved.isEmpty() && co_await platformServices().secureStorage->write(credentialKey(), saved);
        if (!kept) co_await platformServices().secureStorage->remove(credentialKey()); // the one before
    } while (saved != held());
    saving = false;
}

QCoro::Task<void> ProtectedToken::load()
{
    if (!platformServices().secureStorage) co_return;
    const std::optional<QString> stored = co_await platformServices().secureStorage->read(credentialKey());
    held() = stored.value_or(QString());
}

QString ProtectedToken::value()
{
    return held();
}

void ProtectedToken::set(const QString &token)
{
    held() = token;
    if (platformServices().secureStorage) save();
}
