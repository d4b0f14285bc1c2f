/*
 * Works out which map tiles cover the view and where each lies. Showing, flying, dragging and
 * zooming all end in look(), which stores the centre and zoom, lays the tiles and tells QML.
 * Places are reckoned on the unit square of LatLng::onMap() and multiplied by worldSide() to get
 * pixels. A flight is an animation that calls look() at every step, so whatever else moves the
 * camera has to end it first.
 */
#include "onboarding/profile/map/map_camera.h"
#include "core/deployment.h"

using namespace Qt::StringLiterals;

// The shorter way round the world.
static QPointF wayBetween(LatLng from, LatLng to)
{
    // From longitude 179 to -179 the plain difference is about -0.994; remainder() turns it into
    // 0.0056, which is 2 degrees eastward.
    const QPointF way = to.onMap() - from.onMap();
    return {std::remainder(way.x(), 1), way.y()};
}

static QString tileAddress(int level, int column, int row)
{
    // Columns run on past the edge of the world and are wrapped here: at level 2, with 4 columns,
    // -1 becomes 3 and 5 becomes 1. Adding count is needed because % keeps the minus sign.
    const int count = 1 << level;
    return Deployment::text(u"mapTiles"_s)
        .replace("{z}"_L1, QString::number(level))
        .replace("{x}"_L1, QString::number((column % count + count) % count))
        .replace("{y}"_L1, QString::number(row));
}

MapCamera::MapCamera(QObject *parent) : QObject(parent)
{
    // The animated value is the part of the way covered, from 0 to 1; animateTo() turns it into a
    // place.
    m_flight.setStartValue(0.0);
    m_flight.setEndValue(1.0);
    m_flight.setDuration(300);
    m_flight.setEasingCurve(QEasingCurve::InOutQuad);
}

void MapCamera::setSize(QSizeF size)
{
    m_size = size;
    if (m_isPlaced) layTiles(); // none are fetched before it is known where
}

QPointF MapCamera::ownPlace() const
{
    return QRectF({}, m_size).center() + wayBetween(m_centre, m_ownPosition) * worldSide();
}

void MapCamera::show(LatLng centre)
{
    m_flight.stop();
    look(centre, streetZoom);
}

void MapCamera::animateTo(LatLng centre)
{
    // At street zoom the world is about 11.86 million pixels wide, so the limit of 2000 pixels
    // below is about 0.06 degrees of longitude.
    const QPointF from = m_centre.onMap(), way = wayBetween(m_centre, centre);
    // A long flight would fetch tiles all along the way, and show none of them.
    if (way.manhattanLength() * tileSide * std::exp2(streetZoom) > 2000) return show(centre);

    m_flight.stop();
    // Without this the earlier flight's lambda would run as well and pull the map towards its old
    // target.
    m_flight.disconnect(this);
    // The zoom does not glide: each step of it would fetch the tiles anew.
    connect(&m_flight, &QVariantAnimation::valueChanged, this, [=, this](const QVariant &value) {
        const double part = value.toDouble();
        // The last step takes the target itself, free of rounding from the conversion to the map
        // and back.
        look(part < 1 ? LatLng::fromMap(from + way * part) : centre, streetZoom);
    });
    m_flight.start();
}

void MapCamera::dragBy(double x, double y)
{
    m_flight.stop();
    // The centre moves against the drag: pulling the map to the right brings the west into view.
    look(LatLng::fromMap(m_centre.onMap() - QPointF(x, y) / worldSide()), m_zoom);
}

void MapCamera::zoomBy(double levels)
{
    // Jumps to the flight's target first. Otherwise its next step would set the zoom back to
    // street zoom.
    if (m_flight.state() == QAbstractAnimation::Running) m_flight.setCurrentTime(m_flight.duration());
    look(m_centre, std::clamp(m_zoom + levels, farthest, nearest));
}

void MapCamera::look(LatLng centre, double zoom)
{
    m_centre = centre;
    m_zoom = zoom;
    m_isPlaced = true;
    layTiles();
    Q_EMIT moved();
}

void MapCamera::layTiles()
{
    // Tiles exist for whole levels only and are stretched for the rest: zoom 15.5 uses level 15
    // with a side of 256 * 2^0.5, about 362 pixels.
    const int level = int(m_zoom), count = 1 << level;
    const double side = worldSide() / count;
    // The view's top left corner, in pixels of the whole world.
    const QPointF corner = m_centre.onMap() * worldSide() - QRectF({}, m_size).center();

    QList<MapTile> tiles;
    for (int row = std::max(0, int(corner.y() / side));
         row < count && row * side < corner.y() + m_size.height(); ++row)
        for (int column = int(std::floor(corner.x() / side)); column * side < corner.x() + m_size.width();
             ++column) {
            // On whole pixels and rounded up, so that no seam shows.
            const QPoint place = (QPointF(column, row) * side - corner).toPoint();
            // The key holds the column before wrapping, so a tile that shows twice in a wide view
            // gets two different keys.
            tiles.append({u"%1/%2/%3"_s.arg(level).arg(column).arg(row), tileAddress(level, column, row),
                          QRectF(place, QSizeF(std::ceil(side), std::ceil(side)))});
        }
    m_tiles.replaceRows(tiles);
    Q_EMIT changed();
}
