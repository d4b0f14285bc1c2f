#pragma once
#include <memory>

class QPlatformTheme;

// While it lives, Qt has Enter press a button, as it does on GNOME.
class GnomeKeys {
public:
    GnomeKeys();
    ~GnomeKeys();
    Q_DISABLE_COPY_MOVE(GnomeKeys)

private:
    std::unique_ptr<QPlatformTheme> m_theme;
    QPlatformTheme *m_before;
};
