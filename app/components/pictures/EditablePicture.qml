import QtQuick
import Quorvan.Components
import Quorvan.Core

// A round photo or logo that is pressed to see it large, and the badge that changes it.
Item {
    id: root

    required property string image // on the server
    required property string file  // just picked
    property alias fallbackIcon: picture.fallbackIcon
    property alias viewText: frame.text
    property alias editText: badge.text
    signal view
    signal edit

    implicitWidth: 100
    implicitHeight: 100

    RoundedConatiner {
        id: frame
        size: 100
        enabled: root.file !== "" || root.image !== ""
        opacity: 1
        onClicked: root.view()

        Roundedimage { id: picture; size: 100; image: root.image; file: root.file }
    }
    IconButton {
        id: badge
        anchors { right: parent.right; bottom: parent.bottom }
        size: 30
        color: Theme.primaryColor
        bordercolor: Theme.darkMode ? Theme.line : Theme.page
        iconName: "edit"
        iconSize: 16
        iconColor: Theme.textOn(color)
        onClicked: root.edit()
    }
}
