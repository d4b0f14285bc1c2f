#pragma once
#include "core/lists/row_list.h"
#include "onboarding/profile/map/lat_lng.h"
#include <QSizeF>
#include <QVariantAnimation>

// A square of the map, and where it lies in the view.
struct MapTile {
    Q_GADGET
    Q_PROPERTY(QString address MEMBER address CONSTANT)
    Q_PROPERTY(QRectF place MEMBER place CONSTANT)
public:
    QString key;
    QString address; // empty: the deployment has no tiles
    QRectF place;

    bool operator==(const MapTile &) const = default;
};

// What of the world a map shows. The tiles come from the setting "mapTiles", with {z}, {x} and {y} in it.
class MapCamera : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(LatLng centre READ centre NOTIFY moved)
    Q_PROPERTY(QSizeF size READ size WRITE setSize NOTIFY changed)
    Q_PROPERTY(RowListModel *tiles READ tiles CONSTANT)
    Q_PROPERTY(bool canZoomIn READ canZoomIn NOTIFY changed)
    Q_PROPERTY(bool canZoomOut READ canZoomOut NOTIFY changed)
    Q_PROPERTY(LatLng ownPosition MEMBER m_ownPosition NOTIFY changed)
    Q_PROPERTY(QPointF ownPlace READ ownPlace NOTIFY changed) // in the view
public:
    explicit MapCamera(QObject *parent = nullptr);

    LatLng centre() const { return m_centre; }
    QSizeF size() const { return m_size; }
    void setSize(QSizeF size);
    RowList<MapTile, &MapTile::key> *tiles() { return &m_tiles; }
    bool canZoomIn() const { return m_zoom < nearest; }
    bool canZoomOut() const { return m_zoom > farthest; }
    QPointF ownPlace() const;

    Q_INVOKABLE void show(LatLng centre); // at once
    Q_INVOKABLE void animateTo(LatLng centre);
    Q_INVOKABLE void dragBy(double x, double y); // in pixels of the view
    Q_INVOKABLE void zoomBy(double levels);      // around the centre, which stays

Q_SIGNALS:
    void moved();
    void changed();

private:
    static constexpr double farthest = 2.5, streetZoom = 15.5, nearest = 19.5, tileSide = 256;

    double worldSide() const { return tileSide * std::exp2(m_zoom); }
    void look(LatLng centre, double zoom);
    void layTiles();

    bool m_isPlaced = false;
    LatLng m_centre;
    LatLng m_ownPosition;
    double m_zoom = streetZoom;
    QSizeF m_size;
    RowList<MapTile, &MapTile::key> m_tiles{this};
    QVariantAnimation m_flight;
};
