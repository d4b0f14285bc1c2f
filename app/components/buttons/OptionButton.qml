import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// One of a few choices that share a row equally.
MyButton {
    property bool isChosen: false

    Layout.fillWidth: true
    Layout.preferredWidth: 1
    color: "transparent"
    bordercolor: isChosen ? Theme.accent : Theme.line
    borderWidth: isChosen ? 2 : 1
    textColor: isChosen ? Theme.accent : Theme.muted
    fontWeight: isChosen ? Font.Bold : Font.Medium
    Accessible.role: Accessible.RadioButton
    Accessible.checked: isChosen
}
