/*
 * Brings coordinates into range and converts them to and from the unit square of the Web Mercator
 * projection.
 */
#include "onboarding/profile/map/lat_lng.h"
#include <QtMath>

// The longitude lands in [-180, 180): 190 becomes 190 - 360 * floor(370 / 360) = -170, and 180
// becomes -180.
LatLng::LatLng(double latitude, double longitude)
    : m_latitude(std::clamp(latitude, -90.0, 90.0)),
      m_longitude(longitude - 360 * std::floor((longitude + 180) / 360))
{
}

static std::optional<double> degrees(const QString &text, double bound)
{
    bool isNumber = false;
    const double number = text.trimmed().toDouble(&isNumber);
    return isNumber && std::abs(number) <= bound ? std::optional(number)
                                                 : std::nullopt; // "nan" is not within
}

std::optional<LatLng> LatLng::parse(const QString &latitude, const QString &longitude)
{
    const std::optional<double> north = degrees(latitude, 90), east = degrees(longitude, 180);
    return north && east ? std::optional(LatLng(*north, *east)) : std::nullopt;
}

QPointF LatLng::onMap() const
{
    // The equator gives 0.5. Towards the poles the value leaves the square, hence the clamp below.
    const double y = 0.5 - std::asinh(std::tan(qDegreesToRadians(m_latitude))) / (2 * M_PI);
    return {m_longitude / 360 + 0.5, std::clamp(y, 0.0, 1.0)};
}

LatLng LatLng::fromMap(QPointF point)
{
    const double y = std::clamp(point.y(), 0.0, 1.0);
    // x is not clamped, as the constructor wraps it: 1.25 gives 270 degrees, which becomes -90.
    return {qRadiansToDegrees(std::atan(std::sinh((0.5 - y) * 2 * M_PI))), (point.x() - 0.5) * 360};
}
