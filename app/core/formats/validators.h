#pragma once
#include <QString>

namespace extString {
bool isValidGST(const QString &text); // spaces and case don't matter
bool isValidUpiId(const QString &text);
} // namespace extString

namespace StringToIntClean {
qint64 toCleanInt(const QString &text); // the digits alone; the last 18 of longer ones
}
