#pragma once
#include <QPointF>
#include <QtQml/qqmlregistration.h>
#include <optional>

// A place on earth, in degrees.
class LatLng {
    Q_GADGET
    QML_VALUE_TYPE(latLng)
public:
    LatLng() = default;
    LatLng(double latitude, double longitude); // the latitude ends at the poles, the longitude goes round

    // Of two typed numbers; none unless both are within their bounds.
    static std::optional<LatLng> parse(const QString &latitude, const QString &longitude);

    // On the square of a web map, from (0, 0) in the north-west to (1, 1). It ends at 85 degrees.
    QPointF onMap() const;
    static LatLng fromMap(QPointF point);

    double latitude() const { return m_latitude; }
    double longitude() const { return m_longitude; }
    bool operator==(const LatLng &) const = default;

private:
    double m_latitude = 0;
    double m_longitude = 0;
};
