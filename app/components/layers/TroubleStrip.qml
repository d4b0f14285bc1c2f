import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// What is still missing, at the window's foot until it is settled. It never takes the keyboard from the page: F7 presses
// its button.
Rectangle {
    id: root

    property string about: Troubles.about
    property real lastHeight // while it was there
    property bool takesPresses: true
    signal moved // and the foot of the pages with it, or something else has come to its place

    implicitHeight: visible ? row.implicitHeight + 2 * Theme.Tight : 0
    height: implicitHeight
    visible: about !== ""
    color: Theme.failure
    Accessible.role: Accessible.AlertMessage
    Accessible.name: Troubles.text
    onAboutChanged: {
        if (about !== "") row.active = true
        moved()
    }
    onHeightChanged: {
        if (height > 0) lastHeight = height
        moved()
    }
    Component.onCompleted: MessagePlace.add(root)
    Component.onDestruction: MessagePlace.remove(root)

    // Made for the first trouble: most days have none, and typefaces cost time when the program starts.
    Loader {
        id: row
        anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter; leftMargin: Theme.Apart; rightMargin: Theme.Close }
        active: false
        sourceComponent: TroubleRow {}
    }
    Binding { target: row.item; property: "takesPresses"; value: root.takesPresses }
}
