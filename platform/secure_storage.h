#pragma once
#include <QCoroTask>
#include <QString>
#include <optional>

// Secrets of the signed-in desktop user, kept by the operating system.
class SecureStorage {
public:
    virtual ~SecureStorage() = default;
    virtual QCoro::Task<std::optional<QString>> read(QString key) = 0;
    virtual QCoro::Task<bool> write(QString key, QString secret) = 0;
    virtual QCoro::Task<bool> remove(QString key) = 0;
};
