pragma Singleton
import QtQuick

// The colours by which staff tell from afar how a table, an order or a bill stands.
QtObject {
    readonly property color free: "#16A34A"
    readonly property color taken: "#EC3B10"
    readonly property color waiting: "#D97706" // for the kitchen, the bill or the rest of the money
    readonly property color ready: "#16A34A"
    readonly property color merge: "#8B5CF6"
}
