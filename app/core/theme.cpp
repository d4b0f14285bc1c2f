#include "core/theme.h"
#include "core/pref_utils.h"
#include <QGuiApplication>
#include <QPalette>

static bool systemIsDark()
{
    const QPalette palette = QGuiApplication::palette();
    return palette.color(QPalette::WindowText).lightness() > palette.color(QPalette::Window).lightness();
}

Theme::Theme(QObject *parent) : QObject(parent) {}

QColor Theme::primaryColor() const
{
    if (m_dark) return QColor(u"#000000");
    const QColor stored(PrefUtils::getprimarycolor());
    return stored.isValid() ? stored : QColor(u"#336FBF");
}

QColor Theme::page() const
{
    return m_dark ? QColor(u"#1D262C") : QColor(u"#FFFFFF");
}

QColor Theme::text() const
{
    return m_dark ? QColor(u"#FFFFFF") : QColor(u"#000000");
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
    Q_EMIT changed();
}
