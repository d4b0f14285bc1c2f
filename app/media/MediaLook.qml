pragma Singleton
import QtQuick
import Quorvan.Core

// The colours of picker, viewer and camera.
QtObject {
    readonly property color grid: Theme.darkMode ? "#0B141B" : "#EAEAFF"
    readonly property color emptyCell: Theme.darkMode ? "#1F2C34" : "#F3F3F5"
    readonly property color bar: Theme.darkMode ? "#121B22" : "#0B141B"
    readonly property color banner: "#1D262C"
    readonly property color pill: "#D3D3D3"

    // What lies around and over a picture is the same in both themes: light on dark.
    readonly property color ground: "#000000"
    readonly property color placeholder: "#303030"
    readonly property color veil: "#73000000"  // a picture stays recognisable under it
    readonly property color shade: "#99000000" // under controls
    readonly property color foot: "#B3000000"  // where a gradient under text ends
    readonly property color ink: "#FFFFFF"
    readonly property color mutedInk: "#BDBDBD"
    readonly property color faintInk: "#8AFFFFFF"
    readonly property color line: "#61FFFFFF"

    // The camera.
    readonly property color recording: "#F44336"
    readonly property color hint: "#B3FFFFFF"

    // Drawing and labels.
    readonly property color chosen: "#64FFDA"
    readonly property color band: "#59000000"
    readonly property color ring: "#4DFFFFFF"
    readonly property color track: "#3DFFFFFF"
    readonly property color curtain: "#BF000000" // behind a label that is being typed
    readonly property color firstPen: "#FF5252"
    readonly property var swatches: [
        {color: "#FFFFFF", name: qsTr("colourwhite")},
        {color: "#000000", name: qsTr("colourblack")},
        {color: "#FF5252", name: qsTr("colourred")},
        {color: "#FF9800", name: qsTr("colourorange")},
        {color: "#FFEB3B", name: qsTr("colouryellow")},
        {color: "#4CAF50", name: qsTr("colourgreen")},
        {color: "#00BCD4", name: qsTr("colourcyan")},
        {color: "#2196F3", name: qsTr("colourblue")},
        {color: "#E040FB", name: qsTr("colourpurple")},
        {color: "#FF4081", name: qsTr("colourpink")}
    ]
}
