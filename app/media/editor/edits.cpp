/*
 * Works out how a label looks: a text colour that can be read on its background, and the font for
 * its style at the size the caller asks for.
 */
#include "media/editor/edits.h"
#include <cmath>

using namespace Qt::StringLiterals;

QColor TextItem::contrastOf(const QColor &color)
{
    const auto linear = [](double value) {
        return value <= 0.03928 ? value / 12.92 : std::pow((value + 0.055) / 1.055, 2.4);
    };
    // Weighs the channels by how bright they look, after undoing their gamma curve. Yellow comes
    // to 0.93 and gets black text; pure red, at 0.21, gets white.
    const double luminance =
        0.2126 * linear(color.redF()) + 0.7152 * linear(color.greenF()) + 0.0722 * linear(color.blueF());
    return luminance > 0.5 ? Qt::black : Qt::white;
}

QFont TextItem::font(int pixelSize) const
{
    QFont font(u"Manrope"_s);
    font.setPixelSize(pixelSize);
    font.setHintingPreference(QFont::PreferNoHinting); // so that it scales evenly
    font.setWeight(fontStyle == TextFontStyle::normal ? QFont::Medium
                   : fontStyle == TextFontStyle::bold ? QFont::Black
                                                      : QFont::DemiBold);
    // The other two styles keep the first family and differ in weight alone. The hint guides Qt to
    // a similar font where the named family is missing.
    if (fontStyle == TextFontStyle::serif) {
        font.setFamily(u"serif"_s);
        font.setStyleHint(QFont::Serif);
    } else if (fontStyle == TextFontStyle::mono) {
        font.setFamily(u"monospace"_s);
        font.setStyleHint(QFont::TypeWriter);
    }
    return font;
}
