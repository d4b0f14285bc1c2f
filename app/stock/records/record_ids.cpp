#include "stock/records/record_ids.h"
#include <QHash>
#include <map>
#include <mutex>

int stockIdInstead(int productId, int variantId, const QString &variantName)
{
    static std::mutex mutex;
    static auto &given =
        *new std::map<std::tuple<int, int, QString>, int>; // a page may still be read at the end
    const std::lock_guard lock(mutex);
    const std::tuple variant{productId, variantId, variantId ? QString() : variantName}; // which can change
    return given.try_emplace(variant, -int(given.size()) - 1).first->second;
}

int rowIdInstead(QStringView name)
{
    return -1 - int(qHash(name) % 1'000'000'000);
}

bool isServerId(int id)
{
    return id > 0;
}

QJsonValue sentId(int id)
{
    return isServerId(id) ? QJsonValue(id) : QJsonValue();
}
