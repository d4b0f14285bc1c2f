pragma Singleton
import QtQuick

// Messages appear at the bottom of the window, but above the bars there, which must stay readable.
QtObject {
    property var bars: [] // of the open pages, and the window's own; in a wide window two may be side by side
    readonly property real clearance: Math.max(0, ...bars.map(bar => bar.visible ? rise(bar) : 0))

    function add(bar) { bars = bars.concat(bar) }
    function remove(bar) { bars = bars.filter(other => other !== bar) }

    // From the lower edge of the window to the top of the bar: there may be tabs below it.
    function rise(bar) {
        let height = bar.height
        for (let item = bar; item.parent; item = item.parent) height += item.parent.height - item.y - item.height
        return height
    }
}
