#pragma once
#include <QString>

namespace printerText {
// Control characters, which a printer would obey, become blanks; typographic marks become plain ones.
QString cleaned(QString text);

QString firstLetters(const QString &text, int count); // "क्ष" is one letter

// Takes off what fits into a column. A word or a number that would be torn waits for the next row.
QString takeRow(QString &text, int characters);
} // namespace printerText
