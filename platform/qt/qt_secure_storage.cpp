#include "platform/qt/qt_secure_storage.h"
#include <QCoroSignal>
#include <qt6keychain/keychain.h>

static const QString service = QStringLiteral("Quorvan");

// A job deletes itself after it has finished, once the waiting operation has read it.
static QCoro::Task<QKeychain::Error> ended(QKeychain::Job *job, QString key)
{
    job->setKey(key);
    job->start();
    co_await qCoro(job, &QKeychain::Job::finished);
    co_return job->error();
}

QCoro::Task<std::optional<QString>> QtSecureStorage::read(QString key)
{
    auto *job = new QKeychain::ReadPasswordJob(service);
    if (co_await ended(job, key) != QKeychain::NoError) co_return std::nullopt;
    co_return job->textData();
}

QCoro::Task<bool> QtSecureStorage::write(QString key, QString secret)
{
    auto *job = new QKeychain::WritePasswordJob(service);
    job->setTextData(secret);
    co_return co_await ended(job, key) == QKeychain::NoError;
}

QCoro::Task<bool> QtSecureStorage::remove(QString key)
{
    const QKeychain::Error error = co_await ended(new QKeychain::DeletePasswordJob(service), key);
    co_return error == QKeychain::NoError || error == QKeychain::EntryNotFound;
}
