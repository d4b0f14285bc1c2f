/*
 * Reads colours from hex digits, and checks texts that should be one.
 */
#include "core/formats/hex_color.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

static QColor read(QString hex)
{
    hex.remove(u'#');
    static const QRegularExpression digits(u"^[0-9A-Fa-f]{1,16}\\z"_s);
    // At most 16 digits fit into the 64 bits read below; anything else gives an invalid colour.
    if (!digits.match(hex).hasMatch()) return {};
    // Six digits carry no alpha, so FF makes them opaque: 0A66F5 becomes FF0A66F5.
    if (hex.size() == 6) hex.prepend(u"FF"_s);
    return QColor::fromRgba(QRgb(hex.toULongLong(nullptr, 16)));
}

HexColor::HexColor(const QString &hex) : QColor(read(hex)) {}

bool utils::isValidHex(const QString &colour)
{
    // Unlike $, \z doesn't let a line break at the end pass.
    static const QRegularExpression valid(u"^#([A-Fa-f0-9]{6}|[A-Fa-f0-9]{3})\\z"_s);
    return valid.match(colour).hasMatch();
}
