#pragma once
#include <functional>

class QString;

// Who gets what a hand scanner has read. A page asks for it with a PageScans; what else takes codes is handed
// in. Where nobody does, the user is told, and nothing happens.
namespace ScanTakers {
// The bill that is being written, with the sheets that belong to it. False: the code is not for it.
void setBill(std::function<bool(const QString &code)> take);

// Where a code that no page takes begins the next sale.
void setNextSale(std::function<bool()> mayBegin, std::function<void(const QString &code)> begin);

void give(const QString &code);
} // namespace ScanTakers
