pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// The pen's width and colour, over the foot of the viewer.
Rectangle {
    id: root

    required property PictureEditor editor

    implicitHeight: column.height + 2 * Theme.Close
    color: MediaLook.band

    MouseArea { anchors.fill: parent } // a click that misses a button leaves no dot
    Column {
        id: column
        y: Theme.Close
        width: parent.width
        spacing: 10

        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: Theme.Near

            Repeater {
                model: [qsTr("penthin"), qsTr("penmedium"), qsTr("penthick")]

                RoundedConatiner {
                    id: pen

                    required property int index
                    required property string modelData

                    size: 38
                    color: "transparent"
                    borderWidth: 2
                    bordercolor: index === root.editor.widthIndex ? MediaLook.chosen : MediaLook.ring
                    text: modelData
                    onClicked: root.editor.widthIndex = index

                    Rectangle {
                        anchors { centerIn: parent; alignWhenCentered: false }
                        width: root.editor.strokeWidths[pen.index] + 4
                        height: width
                        radius: width / 2
                        color: root.editor.drawColor
                    }
                }
            }
        }
        Swatches { width: parent.width; value: root.editor.drawColor; onChanged: color => root.editor.drawColor = color }
    }
}
