import QtQuick
import Quorvan.Components
import Quorvan.Core

// One of the choices in a ChipStrip.
MyButton {
    id: root

    required property ChipStrip strip
    property bool isOn: false

    function comeIntoSight() { strip.scrollTo(x + (width - strip.width) / 2) }

    implicitHeight: 32
    leftPadding: Theme.Apart
    rightPadding: Theme.Apart
    radius: height / 2
    focusPolicy: strip.stop === root && strip.chips().length > 1 ? Qt.TabFocus : Qt.NoFocus
    color: isOn ? Theme.accent : Theme.page
    bordercolor: Theme.accent
    textColor: isOn ? Theme.textOn(color) : Theme.accent
    textsize: 13
    Accessible.role: strip.multiple ? Accessible.CheckBox : Accessible.RadioButton
    Accessible.checked: isOn
    onActiveFocusChanged: if (activeFocus) comeIntoSight()
}
