#pragma once
#include "core/provider.h"
#include <QColor>
#include <QObject>
#include <optional>

class Theme;
inline constexpr Provider<Theme> theme;

// The look: light or dark, and the accent colour. Screens take every colour from here.
class Theme : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(bool darkMode READ darkMode NOTIFY changed)
    Q_PROPERTY(QColor primaryColor READ primaryColor NOTIFY changed)
    Q_PROPERTY(QColor page READ page NOTIFY changed)
    Q_PROPERTY(QColor text READ text NOTIFY changed)
public:
    QUORVAN_PROVIDED(Theme, theme)
    enum Choice { FollowSystem, Light, Dark };
    Q_ENUM(Choice)

    explicit Theme(QObject *parent = nullptr);

    bool darkMode() const { return m_dark; }
    QColor primaryColor() const;
    QColor page() const;
    QColor text() const;

    Q_INVOKABLE Theme::Choice choice() const;
    Q_INVOKABLE void choose(Theme::Choice choice); // stored for the next start
    void applyStored();

Q_SIGNALS:
    void changed();

private:
    bool m_dark = false;
};
