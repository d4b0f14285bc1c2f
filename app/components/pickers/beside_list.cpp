#include "components/pickers/beside_list.h"
#include <QCursor>
#include <QQuickWindow>
#include <ranges>

bool BesideList::coversField(const QPointF &place) const
{
    if (!window()) return false; // its list has just closed
    const QQuickItem *taker = takerAt(place, window()->contentItem());
    return taker && taker->cursor().shape() == Qt::IBeamCursor && !m_list->isAncestorOf(taker);
}

// What would get a press if neither this nor the overlay that holds it were there.
const QQuickItem *BesideList::takerAt(const QPointF &place, const QQuickItem *within) const
{
    if (within == this || !within->isVisible() || !within->isEnabled()) return nullptr;
    const bool isHit = within->contains(within->mapFromScene(place));
    if (within->clip() && !isHit) return nullptr;
    QList<QQuickItem *> children = within->childItems();
    std::ranges::stable_sort(children, {}, &QQuickItem::z); // as they are painted
    for (const QQuickItem *child : children | std::views::reverse)
        if (const QQuickItem *taker = takerAt(place, child)) return taker;
    const bool takesPresses =
        within != parentItem() && within->acceptedMouseButtons().testFlag(Qt::LeftButton);
    return isHit && takesPresses ? within : nullptr;
}
