#pragma once
#include "platform/secure_storage.h"

// The keyring of the signed-in user. Where there is none, nothing is found and nothing is kept.
class QtSecureStorage : public SecureStorage {
public:
    QCoro::Task<std::optional<QString>> read(QString key) override;
    QCoro::Task<bool> write(QString key, QString secret) override;
    QCoro::Task<bool> remove(QString key) override;
};
