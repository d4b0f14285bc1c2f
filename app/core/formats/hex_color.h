#pragma once
#include <QColor>

// A colour from a hex text, with or without "#", in either case: 6 digits are opaque, 8 begin with alpha, and
// any other length is read as the number it spells. Not valid when the text is no such number.
class HexColor : public QColor {
public:
    explicit HexColor(const QString &hex);
};

namespace utils {
bool isValidHex(const QString &colour); // "#" and exactly 3 or 6 digits: what is taken from a server
}
