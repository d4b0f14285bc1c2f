pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// Tables to merge or to split off. Its answer is the numbers of the ticked rows.
SheetFrame {
    id: root

    property var choices: []
    property string confirm
    property var ticked: choices.length === 1 ? [0] : []

    KeyedList {
        Layout.fillWidth: true
        implicitHeight: Math.min(Theme.FieldHeight * count, 0.4 * Window.height)
        focus: true
        model: root.choices
        delegate: CheckRow {
            required property string modelData
            required property int index
            label: modelData
            value: root.ticked.includes(index)
            onChanged: on => root.ticked = on ? root.ticked.concat(index) : root.ticked.filter(other => other !== index)
        }
    }
    RowLayout {
        OutlineButton {
            Layout.fillWidth: true
            implicitWidth: 140
            text: qsTr("cancel")
            bordercolor: Theme.divider
            onClicked: ThisPage.close()
        }
        MyButton {
            Layout.fillWidth: true
            implicitWidth: 140
            text: root.confirm
            color: RestaurantLook.merge
            enabled: root.ticked.length > 0
            // Faded, it still says what the ticks are for.
            opacity: enabled ? 1 : 0.4
            surface: color
            edge: color
            ink: textColor
            onClicked: ThisPage.close(root.ticked)
        }
    }
}
