#pragma once
#include "platform/platform_services.h"
#include <QMap>

// A credential store that lives in memory, for as many "runs" of the program as a test wants.
class MemorySecureStorage : public SecureStorage {
public:
    QCoro::Task<std::optional<QString>> read(QString key) override;
    QCoro::Task<bool> write(QString key, QString secret) override;
    QCoro::Task<bool> remove(QString key) override;

    QMap<QString, QString> secrets;
};

// Registers harmless services: nothing of the real desktop is touched by a test.
MemorySecureStorage &registerTestServices();
