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

// Before the first write there is nothing to lose.
static Answer &written()
{
    static Answer written = [] {
        const Answer nothing;
        nothing.give(true);
        return nothing;
    }();
    return written;
}

static QCoro::Task<bool> write(QString token)
{
    const auto &store = platformServices().secureStorage;
    if (!store) co_return token.isEmpty();
    if (!token.isEmpty() && co_await store->write(credentialKey(), token)) co_return true;
    co_await store->remove(credentialKey()); // the one before
    co_return token.isEmpty();
}

// Writes one after the other, so that the latest token is the one that stays.
static QCoro::Task<void> save()
{
    if (!written().isGiven()) co_return;
    written() = Answer();
    QString saved;
    bool isKept = false;
    do {
        saved = held();
        isKept = co_await write(saved);
    } while (saved != held());
    written().give(isKept);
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
    save();
}

Answer ProtectedToken::isKept()
{
    return written();
}
