#include "testing/gnome_keys.h"
#define emit // for the private headers
#include <private/qguiapplication_p.h>
#include <qpa/qplatformtheme.h>

class GnomeTheme : public QPlatformTheme {
public:
    QVariant themeHint(ThemeHint hint) const override
    {
        if (hint != ButtonPressKeys) return QPlatformTheme::themeHint(hint);
        return QVariant::fromValue(QList<Qt::Key>{Qt::Key_Space, Qt::Key_Return, Qt::Key_Enter});
    }
};

GnomeKeys::GnomeKeys()
    : m_theme(new GnomeTheme),
      m_before(std::exchange(QGuiApplicationPrivate::platform_theme, m_theme.get()))
{
}

GnomeKeys::~GnomeKeys()
{
    QGuiApplicationPrivate::platform_theme = m_before;
}
