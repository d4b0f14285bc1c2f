import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

MyButton {
    required property bool isCurrent

    implicitHeight: 34
    leftPadding: Theme.Apart
    rightPadding: Theme.Apart
    radius: height / 2
    focusPolicy: Qt.TabFocus
    color: Qt.alpha(MediaLook.pill, isCurrent ? 1 : 0)
    textColor: isCurrent ? Theme.textOn(MediaLook.pill) : Theme.text
    textsize: Theme.Body
    fontWeight: isCurrent ? Font.DemiBold : Font.Normal
    Accessible.role: Accessible.PageTab

    Behavior on color { ColorAnimation { duration: 200; easing.type: Easing.OutQuad } }
}
