import QtQuick
import QtQuick.Layouts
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
    readonly property color ink: Theme.textOn(color)
    readonly property bool isNarrow: width < 600
    signal moved // and the foot of the pages with it, or something else has come to its place

    implicitHeight: visible ? grid.implicitHeight + 2 * Theme.Tight : 0
    height: implicitHeight
    visible: about !== ""
    color: Theme.failure
    Accessible.role: Accessible.AlertMessage
    Accessible.name: words.text
    onAboutChanged: moved()
    onHeightChanged: {
        if (height > 0) lastHeight = height
        moved()
    }
    Component.onCompleted: MessagePlace.add(root)
    Component.onDestruction: MessagePlace.remove(root)

    GridLayout {
        id: grid
        anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter; leftMargin: Theme.Apart; rightMargin: Theme.Close }
        columnSpacing: Theme.Near
        rowSpacing: Theme.Tight

        Regular {
            id: words
            Layout.fillWidth: true
            Layout.columnSpan: root.isNarrow ? 2 : 1
            text: Troubles.text
            color: root.ink
            fontWeight: Font.Medium
            start: true
            maximumLineCount: 3
            elide: Text.ElideRight
        }
        Regular {
            Layout.row: root.isNarrow ? 1 : 0
            Layout.column: root.isNarrow ? 0 : 1
            Layout.fillWidth: root.isNarrow
            text: Troubles.others ? Texts.fill(qsTr("othertroubles"), {count: Troubles.others}) : ""
            color: root.ink
            size: Theme.Small
            start: true
        }
        MyButton {
            Layout.row: root.isNarrow ? 1 : 0
            Layout.column: root.isNarrow ? 1 : 2
            Layout.columnSpan: root.isNarrow ? 2 : 1
            implicitHeight: 36
            focusPolicy: Qt.NoFocus
            text: Troubles.button
            textsize: Theme.Body
            color: root.ink
            textColor: root.color
            rightPadding: leftPadding + key.width + Theme.Close
            onClicked: Troubles.act()

            FunctionKey {
                id: key
                anchors.rightMargin: Theme.Close
                number: 7
                opacity: 1
                ink: root.color
                enabled: root.takesPresses
                onPressed: Troubles.act()
            }
        }
        IconButton {
            Layout.column: root.isNarrow ? 2 : 3
            Layout.row: 0
            focusPolicy: Qt.NoFocus
            size: 36
            iconName: "close"
            iconColor: root.ink
            text: qsTr("close")
            onClicked: Troubles.letGo()
        }
    }
}
