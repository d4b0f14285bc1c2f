pragma Singleton
import QtQuick

// Messages appear at the bottom of the window, but above a bar there that must stay readable.
QtObject {
    property Item bar: null
    readonly property real clearance: bar?.visible ? bar.height : 0
}
