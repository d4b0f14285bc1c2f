#include "stock/records/row_id.h"
#include <QHash>

int rowIdOf(QStringView name)
{
    return -1 - int(qHash(name) % 1'000'000'000);
}

std::optional<int> knownId(int id)
{
    return id > 0 ? std::optional(id) : std::nullopt;
}
