import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Core
import Quorvan.Components

// One row of a picker.
T.AbstractButton {
    id: root

    property string subtitle
    property string query // is marked in the text
    property bool chosen: false
    property bool current: false // the keyboard is here
    property bool checkbox: false
    property bool last: false

    implicitHeight: Math.max(44, implicitContentHeight + topPadding + bottomPadding)
    horizontalPadding: Theme.Apart
    verticalPadding: Theme.Close
    focusPolicy: Qt.NoFocus // the keyboard stays in the search field
    Accessible.role: Accessible.ListItem
    Accessible.selected: chosen

    background: Rectangle {
        color: root.chosen ? Qt.alpha(Theme.accent, 0.08) : "transparent"

        Rectangle {
            anchors.fill: parent
            color: Theme.touched("transparent", root.hovered || root.current, root.down)
            border { width: root.current ? 1 : 0; color: Theme.accent } // in the dark what is chosen has the same ground
        }
        DotedDivider {
            visible: !root.last
            anchors.bottom: parent.bottom
            width: parent.width
            leftPadding: root.leftPadding
            rightPadding: root.rightPadding
        }
    }
    contentItem: RowLayout {
        spacing: Theme.Close

        CustomeCheckbox {
            visible: root.checkbox
            focusPolicy: Qt.NoFocus
            value: root.chosen
            onChanged: root.clicked()
        }
        ColumnLayout {
            spacing: 2
            HighlightedText {
                Layout.fillWidth: true
                Layout.preferredWidth: 0
                label: root.text
                query: root.query
                color: root.chosen ? Theme.accent : Theme.text
                fontWeight: root.chosen ? 600 : 400
                lines: 1
            }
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
        Icon {
            visible: root.chosen && !root.checkbox
            name: "check_circle"
            size: 20
            color: Theme.accent
        }
    }
}
