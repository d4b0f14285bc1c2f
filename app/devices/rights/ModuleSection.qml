pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Devices

// A module and its sub-modules. Its header stays in sight while they pass, until their end pushes it away.
Rectangle {
    id: root

    required property PermissionPageState rights
    required property real sightTop // where the view begins, in the parent
    required property int moduleId
    required property string name
    required property string image
    required property bool isOn
    required property string statusLine
    required property var rows
    signal reached(real top, real bottom) // by the keyboard: this has to be in sight, in the parent

    height: header.height + (rows.length > 0 ? rows.length * 50 + 14 : 0)
    radius: Theme.BoxRadius
    color: Theme.raised
    border.color: Theme.edge

    ModuleHeader {
        id: header
        y: Math.max(0, Math.min(root.sightTop - root.y, root.height - height))
        z: 2
        width: parent.width
        name: root.name
        image: root.image
        statusLine: root.statusLine
        isOn: root.isOn
        isPinned: y > 0
        onChanged: on => {
            if (isPinned) DoubleClick.dropRest() // its rows go, and something else comes under the mouse
            root.rights.toggleModule(root.moduleId, on)
        }
        onReached: root.reached(root.y, root.y + height)
    }
    Repeater {
        model: root.rows.length // the rows stay, and the keyboard in them, when one is ticked

        SubModuleCheckboxItem {
            required property int index
            readonly property var subModule: root.rows[index]

            x: Theme.Tight
            y: header.height + 7 + index * height
            width: root.width - 2 * x
            text: subModule?.name || qsTr("unnamedsubmodule")
            isSelected: subModule?.isSelected ?? false
            showDivider: index < root.rows.length - 1
            onClicked: root.rights.toggleSubModule(root.moduleId, subModule.id, !isSelected)
            onVisualFocusChanged: if (visualFocus) root.reached(root.y + y - header.height, root.y + y + height)
        }
    }
}
