import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// A name and what goes with it, on a card.
T.AbstractButton {
    id: root

    property string subtitle
    property bool current: false
    property bool editable: false
    signal editAsked

    implicitHeight: 69
    leftInset: Theme.Apart
    rightInset: Theme.Apart
    topInset: Theme.Tight
    bottomInset: Theme.Tight + 1
    focusPolicy: Qt.NoFocus // the keyboard stays in the search

    background: Rectangle {
        radius: Theme.ButtonRadius
        color: Theme.touched(Theme.raised, root.hovered, root.down)
        border.color: root.current ? Theme.accent : Theme.edge
    }
    RowLayout {
        anchors { fill: root.background; leftMargin: Theme.Near; rightMargin: Theme.Close }

        ColumnLayout {
            spacing: 0

            Regular { Layout.fillWidth: true; text: root.text; fontWeight: Font.DemiBold; start: true; lines: 1 }
            Regular {
                Layout.fillWidth: true
                visible: text !== ""
                text: root.subtitle
                size: Theme.Small
                color: Theme.muted
                start: true
                lines: 1
            }
        }
        IconButton {
            visible: root.editable
            focusPolicy: activeFocus || root.current ? Qt.TabFocus : Qt.NoFocus // Tab does not go through thousands of them
            text: qsTr("editparty")
            iconName: "edit"
            iconSize: 20
            iconColor: Theme.muted
            onClicked: root.editAsked()
        }
    }
    DotedDivider {
        anchors.bottom: parent.bottom
        width: parent.width
        height: 1
        leftPadding: Theme.Far
        rightPadding: Theme.Far
        color: Theme.divider
    }
}
