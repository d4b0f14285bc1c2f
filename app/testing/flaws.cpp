#include "testing/flaws.h"
#include "core/assets.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include <QFile>
#include <QImage>
#include <QJSValue>
#include <QJsonDocument>
#include <QJsonObject>
#include <QQmlListReference>
#include <QQuickItem>
#include <QQuickWindow>
#include <cmath>
#define emit // for the private header
#include <private/qquickitem_p.h>

using namespace Qt::StringLiterals;

namespace {
struct ShownText {
    const QQuickItem *item;
    QString text;
    QRectF place; // of its letters, in the window
    QRectF sight; // what is left of it by all that it lies in
    QRectF seen;  // and by what lies over it
    Qt::Orientations scrolls;
    double opacity;
};
} // namespace

static QSet<QString> textsIn(const QString &language)
{
    QFile file(Assets::path(u"i18n/%1.json"_s.arg(language)));
    file.open(QFile::ReadOnly);
    QSet<QString> texts;
    for (const QJsonValue &text : QJsonDocument::fromJson(file.readAll()).object())
        texts.insert(text.toString());
    return texts;
}

// Our own texts in English. Those that another language has, too, such as "OTP", are none that could be
// translated.
static const QSet<QString> &englishTexts()
{
    static const QSet<QString> texts = [] {
        const QString english = u"en"_s;
        QSet<QString> texts = textsIn(english);
        for (const QString &language : translationProvider->languages().keys())
            if (language != english) texts -= textsIn(language);
        return texts;
    }();
    return texts;
}

static bool isText(const QQuickItem *item)
{
    return item->inherits("QQuickText") || item->inherits("QQuickTextInput") ||
           item->inherits("QQuickTextEdit");
}

// Of the letters of a text, else of the whole item.
static QRectF placeOf(const QQuickItem *item)
{
    QRectF place = item->boundingRect();
    if (item->inherits("QQuickText")) { // which leaves its padding out of account
        const auto shift = [&](const char *start, const char *end, int toStart, int toEnd, int alignment) {
            return alignment & toStart ? item->property(start).toDouble()
                   : alignment & toEnd
                       ? -item->property(end).toDouble()
                       : (item->property(start).toDouble() - item->property(end).toDouble()) / 2;
        };
        place.translate(shift("leftPadding", "rightPadding", Qt::AlignLeft, Qt::AlignRight,
                              item->property("effectiveHorizontalAlignment").toInt()),
                        shift("topPadding", "bottomPadding", Qt::AlignTop, Qt::AlignBottom,
                              item->property("verticalAlignment").toInt()));
    }
    if (item->inherits("QQuickTextInput")) { // the same, and cuts a long text off by itself
        place.moveTop(item->property("cursorRectangle").toRectF().top());
        place &= QRectF(0, 0, item->width(), item->height())
                     .adjusted(item->property("leftPadding").toDouble(), 0,
                               -item->property("rightPadding").toDouble(), 0);
    }
    return item->mapRectToScene(place);
}

static bool isEmpty(const QRectF &seen)
{
    return seen.width() <= 1 || seen.height() <= 1;
}

// The largest piece beside the cover.
static QRectF beside(const QRectF &cover, const QRectF &place)
{
    if (!place.intersects(cover)) return place;
    QRectF pieces[4] = {place, place, place, place};
    pieces[0].setRight(cover.left());
    pieces[1].setLeft(cover.right());
    pieces[2].setBottom(cover.top());
    pieces[3].setTop(cover.bottom());
    return std::ranges::max(
        pieces, {}, [](const QRectF &piece) { return isEmpty(piece) ? 0 : piece.width() * piece.height(); });
}

// Of a rectangle's ground where it is the thinnest.
static double groundOpacity(const QQuickItem *rectangle)
{
    QObject *gradient = rectangle->property("gradient").value<QJSValue>().toQObject();
    if (!gradient) return rectangle->property("color").value<QColor>().alphaF();
    const QQmlListReference stops(gradient, "stops");
    double opacity = 1;
    for (int i = 0; i < stops.count(); ++i)
        opacity = std::min<double>(opacity, stops.at(i)->property("color").value<QColor>().alphaF());
    return opacity;
}

// A sheet's ground hides what is under it; the shade around it says that this does not count now.
static bool covers(const QQuickItem *item, double opacity)
{
    return item->inherits("QQuickRectangle") && groundOpacity(item) * opacity > 0.5;
}

// In the order in which all is painted.
static void collect(const QQuickItem *item, QRectF sight, Qt::Orientations scrolls, double opacity,
                    QList<ShownText> &texts)
{
    opacity *= item->opacity();
    // A list makes rows ahead of time, and gives them their place only when they come near.
    const bool isPainted = item->isVisible() && !QQuickItemPrivate::get(item)->culled;
    if (!isPainted || opacity < 0.1) return;
    const bool isScrolled = item->inherits("QQuickFlickable");
    if (item->clip() || isScrolled) // without a clip, a bar beside it covers what is scrolled there
        sight &= item->mapRectToScene(QRectF(0, 0, item->width(), item->height()));
    if (isScrolled) {
        scrolls.setFlag(Qt::Vertical, item->property("contentHeight").toDouble() > item->height() + 1);
        scrolls.setFlag(Qt::Horizontal, item->property("contentWidth").toDouble() > item->width() + 1);
    }
    QList<QQuickItem *> children = item->childItems();
    std::ranges::stable_sort(children, {}, &QQuickItem::z);
    const auto above =
        std::ranges::find_if(children, [](const QQuickItem *child) { return child->z() >= 0; });
    for (auto child = children.begin(); child != above; ++child)
        collect(*child, sight, scrolls, opacity, texts);
    const QRectF place = placeOf(item);
    if (covers(item, opacity)) {
        for (ShownText &text : texts)
            text.seen = beside(place & sight, text.seen);
        texts.removeIf([](const ShownText &text) { return isEmpty(text.seen); });
    }
    const QString text = isText(item) ? item->property("text").toString().simplified() : QString();
    if (!text.isEmpty() && !isEmpty(place & sight))
        texts.append({item, text, place, sight, place & sight, scrolls, opacity});
    for (auto child = above; child != children.end(); ++child)
        collect(*child, sight, scrolls, opacity, texts);
}

static double luminance(const QColor &color)
{
    const auto linear = [](double part) {
        return part <= 0.04045 ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * linear(color.redF()) + 0.7152 * linear(color.greenF()) + 0.0722 * linear(color.blueF());
}

double contrast(const QColor &one, const QColor &other)
{
    const auto [darker, lighter] = std::minmax({luminance(one), luminance(other)});
    return (lighter + 0.05) / (darker + 0.05);
}

static int distance(QRgb one, QRgb other)
{
    return std::abs(qRed(one) - qRed(other)) + std::abs(qGreen(one) - qGreen(other)) +
           std::abs(qBlue(one) - qBlue(other));
}

static QColor over(const QColor &ground, const QColor &ink, double opacity)
{
    const auto mix = [opacity](double below, double above) { return below + (above - below) * opacity; };
    return QColor::fromRgbF(float(mix(ground.redF(), ink.redF())), float(mix(ground.greenF(), ink.greenF())),
                            float(mix(ground.blueF(), ink.blueF())));
}

// How far the letters stand out from their ground. Nothing: another thing covers them.
static std::optional<double> readability(const QImage &picture, const ShownText &text)
{
    const QRect place = text.seen.toAlignedRect() & picture.rect();
    QHash<QRgb, int> colours;
    for (int y = place.top(); y <= place.bottom(); ++y)
        for (int x = place.left(); x <= place.right(); ++x)
            ++colours[picture.pixel(x, y)];

    const bool isSelected = !text.item->property("selectedText").toString().isEmpty();
    const QColor colour = text.item->property(isSelected ? "selectedTextColor" : "color").value<QColor>();
    const double opacity = colour.alphaF() * text.opacity;
    const bool isOutlined = text.item->property("style").toInt() == 1;
    if (isOutlined) return contrast(colour, text.item->property("styleColor").value<QColor>());
    QList<std::pair<int, QRgb>> byShare;
    for (auto share = colours.begin(); share != colours.end(); ++share)
        byShare.append({share.value(), share.key()});
    std::ranges::sort(byShare, std::greater());
    for (const auto &[share, ground] :
         byShare.mid(0, 2)) { // an icon may fill more of its place than the ground
        const QRgb ink = over(ground, colour, opacity).rgb();
        const auto isInk = [ink](const auto &other) { return distance(other.second, ink) < 90; };
        if (distance(ground, ink) > 20 && std::ranges::any_of(byShare, isInk)) return contrast(ink, ground);
    }
    return {};
}

static QString cutOff(const ShownText &text)
{
    constexpr double tolerance = 2; // the room around letters
    const bool aside = text.place.left() < text.sight.left() - tolerance ||
                       text.place.right() > text.sight.right() + tolerance;
    const bool below = text.place.top() < text.sight.top() - tolerance ||
                       text.place.bottom() > text.sight.bottom() + tolerance;
    if (text.item->inherits("QQuickTextInput")) return {}; // scrolls by itself
    const bool outOfReach =
        (aside && !(text.scrolls & Qt::Horizontal)) || (below && !(text.scrolls & Qt::Vertical));
    return outOfReach ? u"is cut off"_s : QString();
}

static QString flaw(const ShownText &text, double readability, const QStringList &serversNames)
{
    if (const QString cut = cutOff(text); !cut.isEmpty()) return cut;
    const QRectF whole = text.place & text.sight;
    if (text.seen.width() * text.seen.height() < 0.8 * whole.width() * whole.height())
        return u"is partly covered"_s;
    const bool onPaper = text.item->property("fontFamily") == u"Courier Prime"_s; // as it is printed
    const bool ours = englishTexts().contains(text.text) && !serversNames.contains(text.text) && !onPaper;
    const bool isSum = text.text.startsWith(u'₹'); // "₹1000…" could be anything
    if ((ours || isSum) && text.item->property("truncated").toBool()) return u"is shortened"_s;
    if (ours && TranslationService::instance().currentLanguage() != "en"_L1) return u"stays English"_s;
    const bool isIcon = text.item->property("font").value<QFont>().family() == "Material Signs"_L1;
    const double least = isIcon ? 1.8 : 2.5; // a shape is seen before a letter is read
    if (readability < least && text.item->isEnabled())
        return u"is hardly readable (contrast %1)"_s.arg(readability, 0, 'f', 1);
    return {};
}

static QList<ShownText> collected(const QQuickWindow &window)
{
    QList<ShownText> texts;
    collect(window.contentItem(), QRectF(QPointF(), window.size()), {}, 1, texts);
    return texts;
}

QStringList shownTexts(QQuickWindow &window)
{
    QStringList shown;
    for (const ShownText &text : collected(window))
        shown.append(u"%1 %2 %3 %4 %5"_s.arg(text.text)
                         .arg(text.place.x())
                         .arg(text.place.y())
                         .arg(text.place.width())
                         .arg(text.opacity));
    return shown;
}

QStringList cutOffTexts(QQuickWindow &window)
{
    QStringList texts;
    for (const ShownText &text : collected(window))
        if (!cutOff(text).isEmpty()) texts.append(text.text.left(60));
    return texts;
}

QStringList flaws(QQuickWindow &window, const QStringList &serversNames)
{
    const QImage picture = window.grabWindow();
    const QList<ShownText> texts = collected(window);

    QStringList found;
    QList<ShownText> seen;
    for (const ShownText &text : texts) {
        const std::optional<double> readable = readability(picture, text);
        if (!readable) continue;
        if (const QString what = flaw(text, *readable, serversNames); !what.isEmpty())
            found.append(u"\"%1\" %2"_s.arg(text.text.left(60), what));
        for (const ShownText &other : seen) {
            if (other.item->isAncestorOf(text.item)) continue; // a field and its icon
            const QRectF both = text.seen & other.seen;
            if (both.width() > 3 && both.height() > 0.4 * std::min(text.place.height(), other.place.height()))
                found.append(u"\"%1\" lies over \"%2\""_s.arg(text.text.left(40), other.text.left(40)));
        }
        seen.append(text);
    }
    return found;
}
