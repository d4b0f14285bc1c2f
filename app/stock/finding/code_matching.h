#pragma once
#include "stock/records/stock_list_datum.h"

// How a scanned code is compared with a product's barcode and item code. Blanks around a code never count.
enum class CodeMatching {
    Forgiving, // nor do capitals and a leading "SKU-"
    Exact,
};

QStringView normalizeCode(QStringView code); // without blanks and "SKU-"; its letters stay as they are
bool codeMatches(QStringView stored, QStringView scanned, CodeMatching matching); // an empty one never does
bool hasCode(const StockListDatum &record, QStringView scanned, CodeMatching matching);
