import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The bottom row of a page: what comes next, over its value, and the button that goes there.
RowLayout {
    id: root

    property string title
    property string subtitle
    property int titleSize: Theme.Small
    property int titleWeight: Font.Normal
    property color titleColor: Theme.muted
    property bool arrow: true // false: the page puts something else at the end
    signal clicked

    ColumnLayout {
        spacing: 0
        Regular {
            Layout.fillWidth: true
            text: root.title
            size: root.titleSize
            fontWeight: root.titleWeight
            color: root.titleColor
            start: true
            lines: 1
        }
        Semibold {
            Layout.fillWidth: true
            visible: text !== ""
            text: root.subtitle
            size: Theme.Body
            start: true
            lines: 1
        }
    }
    IconButton {
        visible: root.arrow
        size: 50
        color: Theme.primaryColor
        iconName: "arrow_forward"
        iconSize: 30
        iconColor: Theme.textOn(color)
        text: root.subtitle || root.title
        onClicked: root.clicked()
    }
}
