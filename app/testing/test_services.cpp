#include "testing/test_services.h"
#include "testing/fake_printing.h"

QCoro::Task<std::optional<QString>> MemorySecureStorage::read(QString key)
{
    co_return secrets.contains(key) ? std::optional(secrets.value(key)) : std::nullopt;
}

QCoro::Task<bool> MemorySecureStorage::write(QString key, QString secret)
{
    secrets.insert(key, secret);
    co_return true;
}

QCoro::Task<bool> MemorySecureStorage::remove(QString key)
{
    secrets.remove(key);
    co_return true;
}

MemorySecureStorage &registerTestServices()
{
    auto storage = std::make_unique<MemorySecureStorage>();
    MemorySecureStorage &made = *storage;
    platformServices() = {};
    platformServices().secureStorage = std::move(storage);
    registerFakePrinting();
    return made;
}
