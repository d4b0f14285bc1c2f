import QtQuick
import Quorvan.Components
import Quorvan.Core

// A row of a list as a card. Its edge shows where the keyboard is.
SimpleContainer {
    id: root

    property bool pressable: true

    leftInset: Theme.Apart
    rightInset: Theme.Apart
    topInset: Theme.Tight
    bottomInset: Theme.Tight
    focusPolicy: activeFocus || ListView.isCurrentItem ? Qt.StrongFocus : Qt.ClickFocus // the arrows lead on from there

    background: Rectangle {
        radius: Theme.ButtonRadius
        color: Theme.touched(Theme.raised, root.pressable && root.hovered, root.pressable && root.down)
        border.color: root.activeFocus ? Theme.accent : Theme.edge
    }
}
