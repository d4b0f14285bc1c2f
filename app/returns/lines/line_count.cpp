#include "returns/lines/line_count.h"
#include "stock/finding/piece_count.h"

TypedCount::Added countOf(const ReturnLineItem &line, const PutLine &put)
{
    const int came = int(std::ceil(line.effectiveReturnQty())); // the last half, too
    const auto write = [=, now = line](int count, bool isRefused) mutable {
        ReturnLineItem next = line;
        if (count && count != came) next.setCount(count);
        if (isRefused) next.refuseCount();
        if (!put(now, next)) return 0;
        now = next;
        return std::max(1, int(next.effectiveReturnQty()));
    };
    return {line.fullName(), line.billedQty < 1000 ? digitsOfPieces : digitsOfGrams, write};
}
