import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// How long the video is by now.
Rectangle {
    property alias time: label.text

    implicitWidth: row.width + 2 * Theme.Near
    implicitHeight: 32
    radius: height / 2
    color: MediaLook.shade

    Row {
        id: row
        anchors.centerIn: parent
        spacing: Theme.Close

        Rectangle { anchors.verticalCenter: parent.verticalCenter; width: 8; height: 8; radius: 4; color: MediaLook.recording }
        Regular { id: label; size: 15; fontFamily: "Roboto"; color: MediaLook.ink } // its digits are of one width
    }
}
