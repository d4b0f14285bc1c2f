import QtQuick
import QtQuick.Layouts
import Quorvan.Components

// A line with a number in it: in little room it shrinks, for a number that is cut would be misread.
Semibold {
    Layout.fillWidth: true
    visible: text !== ""
    start: true
    lines: 1
    leastSize: 8
}
