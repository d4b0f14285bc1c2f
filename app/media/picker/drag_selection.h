#pragma once
#include "media/picker/gallery_state_controller.h"
#include <QPointF>

// A drag over the grid selects the cells that it passes, or unselects them if it began on a selected one.
// Points are measured from the grid's first cell, however far that is scrolled away.
class DragSelection : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(AlbumAssetsNotifier *paging MEMBER paging NOTIFY changed)
    Q_PROPERTY(GalleryStateController *selection MEMBER selection NOTIFY changed)
    Q_PROPERTY(double gridWidth MEMBER gridWidth NOTIFY changed)
    Q_PROPERTY(int columns READ columns CONSTANT)
    Q_PROPERTY(int gap READ gap CONSTANT)
    Q_PROPERTY(double step READ step NOTIFY changed) // a cell's edge and the gap after it
public:
    using QObject::QObject;

    Q_INVOKABLE int indexAt(QPointF point) const; // -1: no asset; a gap counts as the cell before it
    Q_INVOKABLE bool dragStart(QPointF point);    // false: not on an asset
    Q_INVOKABLE void dragUpdate(QPointF point);
    Q_INVOKABLE void dragEnd() { m_visited.clear(); }
    Q_INVOKABLE void tapCell(int index);

    static int columns() { return 4; }
    static int gap() { return 2; }
    double step() const { return (gridWidth + gap()) / columns(); }

    AlbumAssetsNotifier *paging = nullptr;
    GalleryStateController *selection = nullptr;
    double gridWidth = 0;

Q_SIGNALS:
    void changed();

private:
    MediaAsset assetAt(int index) const { return paging->assets()->at(index).asset; }
    void visit(int index);

    QSet<int> m_visited; // empty: no drag is running
    bool m_dragUnselects = false;
};
