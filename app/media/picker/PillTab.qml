import QtQuick
import Quorvan.Components
import Quorvan.Core

MyButton {
    required property bool isCurrent

    implicitHeight: 34
    leftPadding: Theme.Apart
    rightPadding: Theme.Apart
    radius: height / 2
    focusPolicy: Qt.TabFocus
    color: isCurrent ? "#D3D3D3" : "#00D3D3D3"
    textColor: isCurrent ? "#000000" : Theme.text
    textsize: Theme.Body
    fontWeight: isCurrent ? Font.DemiBold : Font.Normal
    Accessible.role: Accessible.PageTab

    Behavior on color { ColorAnimation { duration: 200; easing.type: Easing.OutQuad } }
}
