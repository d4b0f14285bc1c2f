#include "stock/finding/code_matching.h"

QStringView normalizeCode(QStringView code)
{
    constexpr QStringView prefix = u"SKU-";
    code = code.trimmed();
    return code.startsWith(prefix, Qt::CaseInsensitive) ? code.sliced(prefix.size()) : code;
}

bool codeMatches(QStringView stored, QStringView scanned, CodeMatching matching)
{
    if (matching == CodeMatching::Exact)
        return !scanned.trimmed().isEmpty() && stored.trimmed() == scanned.trimmed();
    const QStringView wanted = normalizeCode(scanned);
    return !wanted.isEmpty() && normalizeCode(stored).compare(wanted, Qt::CaseInsensitive) == 0;
}

bool hasCode(const StockListDatum &record, QStringView scanned, CodeMatching matching)
{
    return codeMatches(record.barcode, scanned, matching) || codeMatches(record.sku, scanned, matching);
}
