pragma Singleton
import QtQuick

// Messages appear at the bottom of the window, but above the bars there, which must stay readable.
QtObject {
    property var bars: [] // each FootBar of the open pages; in a wide window two may be in sight
    readonly property real clearance: Math.max(0, ...bars.map(bar => bar.visible ? rise(bar) : 0))

    // From the lower edge of the window to the top of the bar: there may be tabs below it.
    function rise(bar) {
        let height = bar.height
        for (let item = bar; item.parent; item = item.parent) height += item.parent.height - item.y - item.height
        return height
    }
}
