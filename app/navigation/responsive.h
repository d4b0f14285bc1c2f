#pragma once
#include "core/provider.h"
#include <QObject>
#include <limits>

class Responsive;
inline constexpr Provider<Responsive> responsive;

// Which layout the window has room for. The window tells its width.
class Responsive : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(double width MEMBER m_width NOTIFY changed)
    Q_PROPERTY(bool isMobile READ isMobile NOTIFY changed)
    Q_PROPERTY(bool isDesktop READ isDesktop NOTIFY changed)
public:
    QUORVAN_PROVIDED(Responsive, responsive)

    bool isMobile() const { return m_width < 450; }
    bool isDesktop() const { return m_width >= 950; }

Q_SIGNALS:
    void changed();

private:
    Responsive() = default;

    double m_width = std::numeric_limits<double>::quiet_NaN(); // no window yet: neither narrow nor wide
};
