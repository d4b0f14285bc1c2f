import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A line above what is there, which says what has not come.
Rectangle {
    id: root

    property bool shown: true
    property string text
    property alias action: button.text // empty: there is nothing to press
    property string iconName: "cloud_off"
    property bool busy: false // the next try is under way
    signal retried

    height: shown ? row.implicitHeight + 2 * Theme.Tight : 0
    visible: shown || height > 0
    color: Theme.raised
    clip: true
    Behavior on height { NumberAnimation { duration: 200; easing.type: Easing.OutCubic } }

    Rectangle {
        anchors.bottom: parent.bottom
        width: parent.width
        height: 1
        color: Theme.divider
    }
    RowLayout {
        id: row
        anchors { fill: parent; leftMargin: Theme.Apart; rightMargin: Theme.Apart }
        visible: root.shown
        spacing: Theme.Close

        Loading { visible: root.busy; size: 18 }
        Icon { visible: !root.busy; name: root.iconName; size: 18; color: Theme.muted }
        Regular {
            Layout.fillWidth: true
            text: root.text
            size: Theme.Small
            start: true
        }
        MyButton {
            id: button
            visible: text !== ""
            implicitHeight: 32
            text: qsTr("retry")
            textsize: Theme.Small
            color: "transparent"
            textColor: Theme.accent
            enabled: !root.busy
            onClicked: root.retried()
        }
    }
}
