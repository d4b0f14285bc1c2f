#include "media/picker/drag_selection.h"

int DragSelection::indexAt(QPointF point) const
{
    if (point.x() < 0 || point.x() > gridWidth || point.y() < 0) return -1;
    const int index = int(point.y() / step()) * columns() + int(point.x() / step());
    return index < paging->assets()->count() ? index : -1;
}

bool DragSelection::dragStart(QPointF point)
{
    const int index = indexAt(point);
    if (index < 0) return false;
    selection->enableSelectMode();
    m_dragUnselects = selection->isSelected(assetAt(index));
    m_visited.clear();
    visit(index);
    return true;
}

void DragSelection::dragUpdate(QPointF point)
{
    if (!selection->canSelect()) dragEnd(); // by a key, with the button still down
    const int index = indexAt(point);
    if (!m_visited.isEmpty() && index >= 0 && !m_visited.contains(index)) visit(index);
}

void DragSelection::visit(int index)
{
    m_visited.insert(index);
    if (m_dragUnselects)
        selection->unselectAsset(assetAt(index));
    else
        selection->selectAsset(assetAt(index));
}

void DragSelection::tapCell(int index)
{
    if (index >= 0 && index < paging->assets()->count()) selection->tap(assetAt(index));
}
