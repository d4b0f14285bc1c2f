#pragma once
#include <QString>

// A number that is typed where codes are, too, but is too short for any of this shop: so many pieces. 0: it
// may be a code, or is no such number.
int pieceCount(const QString &typed, int mostDigits);
bool mayBePieces(const QString &typed); // whatever codes there are; a longer number is one
