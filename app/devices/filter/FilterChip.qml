import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// One of the equally wide choices in a row of the filter.
MyButton {
    property bool isOn

    Layout.fillWidth: true
    Layout.preferredWidth: 100
    implicitHeight: 30
    leftPadding: 2
    rightPadding: 2
    radius: height / 2
    color: isOn ? Qt.tint(Theme.raised, Qt.alpha(Theme.accent, 0.16)) : Theme.raised
    bordercolor: isOn ? Theme.accent : Theme.line
    textColor: isOn ? Theme.accent : Theme.muted
    textsize: Theme.Small
    Accessible.checkable: true
    Accessible.checked: isOn
}
