pragma Singleton
import QtQuick

// Messages appear at the bottom of the window, but above the bars there, which must stay readable.
QtObject {
    property var bars: [] // each FootBar of the open pages; in a wide window two may be in sight
    readonly property real clearance: Math.max(0, ...bars.map(bar => bar.visible ? bar.height : 0))
}
