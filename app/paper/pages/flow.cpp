#include "paper/pages/flow.h"
#include <QPagedPaintDevice>
#include <QPainter>

using namespace pages;

static constexpr double margin = 24;
static constexpr double smallestToSavePaper = 0.85;

static double heightOf(auto first, auto end)
{
    return std::transform_reduce(first, end, 0.0, std::plus(), std::mem_fn(&Strip::height));
}

Flow::Flow(QPageSize::PageSizeId size)
    : m_area(QPageSize::size(size, QPageSize::Point).shrunkBy({margin, margin, margin, margin})),
      m_height(m_area.height())
{
}

void Flow::add(const Grid &grid)
{
    m_strips += stripsOf(grid, m_area.width());
}

void Flow::text(const Text &text, Qt::Alignment align)
{
    add({.columns = {{.flex = 1, .align = align}}, .rows = {{{text}}}});
}

void Flow::picture(const QImage &picture, double side)
{
    const QSizeF size = QSizeF(picture.size()).scaled(side, side, Qt::KeepAspectRatio);
    const QRectF place({(m_area.width() - size.width()) / 2, 0}, size);
    m_strips += Strip{size.height(), [=](QPainter &painter) { painter.drawImage(place, picture); }};
}

void Flow::rule(double thickness)
{
    const QLineF line(0, 2.5, m_area.width(), 2.5);
    m_strips += Strip{5, [=](QPainter &painter) { drawStroke(painter, {thickness}, line); }};
}

void Flow::gap(double height)
{
    m_strips += Strip{height};
}

void Flow::mayBreak()
{
    m_strips += Strip{.mayBeginPage = true};
}

void Flow::preferOnePage()
{
    const double whole = heightOf(m_strips.begin(), m_strips.end()) + 1;
    if (whole * smallestToSavePaper <= m_area.height()) m_height = std::max(m_area.height(), whole);
}

QList<QList<Strip>> Flow::onPages() const
{
    QList<QList<Strip>> pages(1);
    double used = 0;
    for (auto strip = m_strips.begin(); strip != m_strips.end(); ++strip) {
        const double heading = heightOf(strip->heading.begin(), strip->heading.end());
        double needed = strip->height;
        if (strip->mayBeginPage) {
            const double together =
                heightOf(strip, std::find_if(strip + 1, m_strips.end(), std::mem_fn(&Strip::mayBeginPage)));
            if (heading + together <= m_height) needed = together;
        }
        if (used + needed > m_height) {
            pages.append(strip->heading);
            used = heading;
        }
        pages.last() += *strip;
        used += strip->height;
    }
    return pages;
}

bool Flow::paint(QPagedPaintDevice &device) const
{
    QPainter painter;
    if (!painter.begin(&device)) return false;
    painter.setRenderHint(QPainter::LosslessImageRendering);

    // A printer can't reach the edges of its paper: the painter begins where it can.
    const QRectF reach = device.pageLayout().paintRect(QPageLayout::Point);
    const double fit =
        std::min(reach.width() / m_area.width(), std::min(reach.height(), m_area.height()) / m_height);
    const double top = std::max(0.0, std::min(margin - reach.top(), reach.height() - fit * m_height));
    QTransform corner = QTransform::fromScale(device.logicalDpiX() / 72.0, device.logicalDpiY() / 72.0);
    corner.translate((reach.width() - fit * m_area.width()) / 2, top).scale(fit, fit);

    const QList<QList<Strip>> pages = onPages();
    for (const QList<Strip> &page : pages) {
        if (&page != &pages.first() && !device.newPage()) return false;
        painter.setTransform(corner);
        for (const Strip &strip : page) {
            if (strip.paint) strip.paint(painter);
            painter.translate(0, strip.height);
        }
    }
    return painter.end();
}
