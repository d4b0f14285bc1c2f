#include "stock/records/stock_id.h"
#include <map>
#include <mutex>

// Below 0, for the server's own are above.
int stockIdInstead(int productId, int variantId, const QString &variantName)
{
    static std::mutex mutex;
    static auto &given =
        *new std::map<std::tuple<int, int, QString>, int>; // a page may still be read at the end
    const std::lock_guard lock(mutex);
    const std::tuple variant{productId, variantId, variantId ? QString() : variantName}; // which can change
    return given.try_emplace(variant, -int(given.size()) - 1).first->second;
}

QJsonValue sentStockId(int stockId)
{
    return stockId > 0 ? QJsonValue(stockId) : QJsonValue();
}
