import QtQuick
import Quorvan.Components
import Quorvan.Core

// A row of a list to tick. Its shade shows where the keyboard is: the arrows move it, and Space ticks.
SimpleContainer {
    id: root

    property string label
    property bool value
    property bool isMarked: activeFocus
    signal changed(bool value)

    width: ListView.view.width
    height: Theme.FieldHeight
    leftPadding: Theme.Apart
    rightPadding: Theme.Apart
    radius: Theme.FieldRadius
    color: isMarked ? Qt.alpha(Theme.accent, 0.08) : "transparent"
    borderWidth: 0
    focusPolicy: activeFocus || ListView.isCurrentItem ? Qt.StrongFocus : Qt.ClickFocus // Tab leads back to where the arrows were
    text: label
    Accessible.role: Accessible.CheckBox
    Accessible.checked: value
    onClicked: changed(!value)

    contentItem: CustomeCheckbox { label: root.label; value: root.value; focusPolicy: Qt.NoFocus; onChanged: on => root.changed(on) }
}
