pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// The colours for strokes and labels. It shows `value`, and only asks for another.
Flickable {
    id: root

    required property color value
    property int focusPolicy: Qt.StrongFocus
    signal changed(color color)

    implicitHeight: 40
    contentWidth: Math.max(width, row.width)
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    Row {
        id: row
        anchors.centerIn: parent
        leftPadding: Theme.Tight
        rightPadding: Theme.Tight

        Repeater {
            model: MediaLook.swatches

            RoundedConatiner {
                id: swatch

                required property var modelData
                readonly property bool isChosen: Qt.colorEqual(modelData.color, root.value)

                size: 38
                color: "transparent"
                focusPolicy: root.focusPolicy
                text: modelData.name
                onClicked: root.changed(modelData.color)

                Rectangle {
                    anchors.centerIn: parent
                    width: swatch.isChosen ? 34 : 28
                    height: width
                    radius: width / 2
                    color: swatch.modelData.color
                    border { width: swatch.isChosen ? 3 : 1.5; color: swatch.isChosen ? MediaLook.chosen : MediaLook.ink }
                }
            }
        }
    }
}
