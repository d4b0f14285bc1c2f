import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Stays below an editor's body: the button that saves, with what the bill comes to.
FootBar {
    id: root

    property string notice
    property string text: qsTr("savebill")
    property string method // by which it is paid, where that is easily overlooked
    property string amount
    signal save

    color: Theme.page
    data: Rectangle {
        y: -height
        width: parent.width
        height: 6
        gradient: Gradient {
            GradientStop { position: 0; color: "transparent" }
            GradientStop { position: 1; color: Qt.alpha(Theme.stage, Theme.darkMode ? 0.31 : 0.08) }
        }
    }
    RowLayout {
        visible: root.notice !== ""

        Icon { name: "warning"; size: 18; color: word.color }
        Regular {
            id: word
            Layout.fillWidth: true
            text: root.notice
            start: true
            color: Theme.textIn(Theme.alert, Theme.page)
        }
    }
    MyButton {
        id: button
        Layout.fillWidth: true
        radius: height / 2
        Accessible.name: label.text
        onClicked: root.save()

        RowLayout {
            anchors { fill: parent; leftMargin: Theme.Far; rightMargin: Theme.Far }
            spacing: Theme.Near

            Regular {
                id: label
                Layout.fillWidth: true
                text: root.method ? `${root.text} • ${root.method}` : root.text
                size: Theme.Title
                fontWeight: 600
                color: button.textColor
                start: true
                lines: 1
                leastSize: Theme.Small

                // As a click does, it takes the keyboard from a field, which may have to end its input.
                FunctionKey {
                    number: 9
                    ink: button.textColor
                    onPressed: { button.forceActiveFocus(Qt.ShortcutFocusReason); button.clicked() }
                }
            }
            Semibold { text: "₹ " + root.amount; size: Theme.Heading; color: button.textColor }
        }
    }
}
