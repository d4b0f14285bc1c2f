import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// The words of the strip for troubles, and what can be done about them.
GridLayout {
    id: root

    property bool takesPresses: true
    readonly property color ink: Theme.textOn(Theme.failure)
    readonly property bool isNarrow: width < 576

    columnSpacing: Theme.Near
    rowSpacing: Theme.Tight

    Regular {
        Layout.fillWidth: true
        Layout.columnSpan: root.isNarrow ? 2 : 1
        text: Troubles.text
        color: root.ink
        fontWeight: Font.Medium
        start: true
        maximumLineCount: Math.max(3, Window.height / 40) // half of it: a customer's goods are named nowhere else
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
        textColor: Theme.failure
        rightPadding: leftPadding + key.width + Theme.Close
        onClicked: Troubles.act()

        FunctionKey {
            id: key
            anchors.rightMargin: Theme.Close
            number: 7
            opacity: 1
            ink: Theme.failure
            enabled: root.takesPresses
            onPressed: Troubles.act()
        }
    }
    IconButton {
        Layout.column: root.isNarrow ? 2 : 3
        Layout.row: 0
        visible: Troubles.hasCross
        focusPolicy: Qt.NoFocus
        size: 36
        iconName: "close"
        iconColor: root.ink
        text: qsTr("close")
        onClicked: Troubles.letGo()
    }
}
