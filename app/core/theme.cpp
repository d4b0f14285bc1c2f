#include "core/theme.h"
#include "core/formats/hex_color.h"
#include "core/storage/pref_utils.h"
#include <QGuiApplication>
#include <QPalette>
#include <cmath>

static bool systemIsDark()
{
    const QPalette palette = QGuiApplication::palette();
    return palette.color(QPalette::WindowText).lightness() > palette.color(QPalette::Window).lightness();
}

static qreal brightness(const QColor &colour)
{
    return 0.299 * colour.redF() + 0.587 * colour.greenF() + 0.114 * colour.blueF();
}

static qreal luminance(const QColor &colour)
{
    const auto linear = [](qreal part) {
        return part <= 0.04045 ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * linear(colour.redF()) + 0.7152 * linear(colour.greenF()) +
           0.0722 * linear(colour.blueF());
}

static qreal contrast(const QColor &one, const QColor &other)
{
    const auto [darker, lighter] = std::minmax({luminance(one), luminance(other)});
    return (lighter + 0.05) / (darker + 0.05);
}

static QColor storedAccent()
{
    const QColor stored(PrefUtils::getprimarycolor());
    return stored.isValid() ? stored : QColor(u"#336FBF");
}

Theme::Theme() : m_primaryColor(storedAccent())
{
    qApp->installEventFilter(this);
}

QColor Theme::textOn(const QColor &surface)
{
    return brightness(surface) > 0.7 ? QColor(Qt::black) : QColor(Qt::white);
}

QColor Theme::textIn(const QColor &colour, const QColor &ground)
{
    constexpr qreal readable = 5.2; // a pale tint of the colour, as below a pill's text, takes some of it
    const float step = brightness(ground) > 0.5 ? -0.02F : 0.02F;
    QColor text = colour;
    for (float light = colour.lightnessF(); contrast(text, ground) < readable;) {
        light += step;
        if (light < 0 || light > 1) break;
        text = QColor::fromHslF(colour.hslHueF(), colour.hslSaturationF(), light);
    }
    return text;
}

QColor Theme::userColor(qint64 id)
{
    static constexpr const char *colours[] = {"#F44336", "#E91E63", "#9C27B0", "#673AB7", "#2196F3",
                                              "#03A9F4", "#00BCD4", "#FF5722", "#3F51B5", "#4CAF50",
                                              "#8BC34A", "#CDDC39", "#009688", "#FFEB3B", "#C62828",
                                              "#FF9800", "#FFC107", "#795548", "#FF6F00", "#AD1457"};
    const quint64 spread = quint64(id) ^ quint64(id >> 3) ^ (quint64(id) << 7);
    return QColor(colours[(spread & 0x7FFFFFFF) % std::size(colours)]);
}

QColor Theme::accent() const
{
    const bool readable = std::abs(brightness(primaryColor()) - brightness(page())) > 0.25;
    return readable ? primaryColor() : text();
}

QColor Theme::page() const
{
    return m_dark ? QColor(u"#1D262C") : QColor(u"#FFFFFF");
}
QColor Theme::raised() const
{
    return m_dark ? QColor(u"#2A353D") : QColor(u"#FFFFFF");
}
QColor Theme::filled() const
{
    return m_dark ? QColor(u"#14FFFFFF") : QColor(u"#F3F5F7");
}
QColor Theme::skeleton() const
{
    return m_dark ? QColor(u"#34414A") : QColor(u"#E0E0E0");
}
QColor Theme::pending() const
{
    return m_dark ? QColor(u"#FF8D28") : QColor(u"#E06C00");
}
QColor Theme::notice() const
{
    return m_dark ? QColor(u"#616161") : QColor(u"#323232");
}
QColor Theme::text() const
{
    return m_dark ? QColor(u"#FFFFFF") : QColor(u"#000000");
}
QColor Theme::muted() const
{
    return m_dark ? QColor(u"#B4BEC5") : QColor(u"#676767");
}
QColor Theme::line() const
{
    return m_dark ? QColor(u"#99FFFFFF") : QColor(u"#BDBDBD");
}
QColor Theme::divider() const
{
    return m_dark ? QColor(u"#676767") : QColor(u"#BDBDBD");
}

QColor Theme::edge() const
{
    QColor edge = divider();
    edge.setAlphaF(0.55F);
    return edge;
}

QColor Theme::touched(const QColor &surface, bool hovered, bool pressed) const
{
    const float share = pressed ? 0.16F : hovered ? 0.08F : 0;
    if (share == 0) return surface;
    if (surface.alpha() == 0) {
        QColor veil = text();
        veil.setAlphaF(share);
        return veil;
    }
    const float towards = brightness(surface) > 0.5 ? 0 : 1;
    const auto mixed = [&](float part) { return part + (towards - part) * share; };
    return QColor::fromRgbF(mixed(surface.redF()), mixed(surface.greenF()), mixed(surface.blueF()),
                            surface.alphaF());
}

Theme::Choice Theme::choice() const
{
    const std::optional<bool> dark = PrefUtils::getIsDarkTheme();
    return !dark ? FollowSystem : *dark ? Dark : Light;
}

void Theme::choose(Choice choice)
{
    PrefUtils::setTheme(choice == FollowSystem ? std::nullopt : std::optional(choice == Dark));
    applyStored();
}

void Theme::applyStored()
{
    m_dark = choice() == FollowSystem ? systemIsDark() : choice() == Dark;
    m_primaryColor = m_dark ? QColor(Qt::black) : storedAccent();
    Q_EMIT changed();
}

void Theme::changeAccent(const QString &hex)
{
    if (!utils::isValidHex(hex)) return;
    m_primaryColor = QColor(hex);
    PrefUtils::setprimarycolor(m_primaryColor.name()); // #RGB as #RRGGBB
    Q_EMIT changed();
}

// The system's look may change while the program runs.
bool Theme::eventFilter(QObject *, QEvent *event)
{
    if (event->type() == QEvent::ApplicationPaletteChange && choice() == FollowSystem &&
        m_dark != systemIsDark())
        applyStored();
    return false;
}
