import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Grey shapes in the place of the home, until it is known what it may show.
Item {
    id: root

    component Block: Rectangle {
        radius: 6
        color: Theme.skeleton
    }
    component Card: Rectangle {
        Layout.fillWidth: true
        radius: Theme.BoxRadius
        color: Theme.page
        border.color: Theme.divider
    }
    component Figure: Card {
        implicitHeight: 104

        Block { x: 12; y: 12; width: 36; height: 36; radius: 10 }
        Block { x: 12; y: 58; width: 70; height: 10 }
        Block { x: 12; y: 76; width: 90; height: 16 }
    }
    component Line: Card {
        id: line

        property bool round: true

        implicitHeight: 68

        Block { x: 12; y: 12; width: 44; height: 44; radius: line.round ? 22 : 10 }
        Block { x: 66; y: 17; width: Math.min(140, line.width - 150); height: 14 }
        Block { x: 66; y: 39; width: 80; height: 12 }
        Block { x: line.width - 72; y: 17; width: 60; height: 14 }
        Block { x: line.width - 52; y: 39; width: 40; height: 12; visible: line.round }
    }

    readonly property string text: qsTr("loadingbusiness") // for those who can't see it

    Accessible.role: Accessible.StaticText
    Accessible.name: text
    clip: true

    ColumnLayout {
        x: Theme.Apart
        y: 20
        width: root.width - 2 * x
        spacing: 10

        GridLayout {
            columns: 2
            columnSpacing: 10
            rowSpacing: 20

            Figure {}
            Figure {}
            Figure {}
            Figure {}
        }
        Card {
            Layout.topMargin: 10
            implicitHeight: 0.45 * root.height

            Block { x: 12; y: 12; width: 180; height: 14 }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 42
                spacing: 12

                Repeater { model: 3; Block { width: 76; height: 10 } }
            }
            Block { anchors { fill: parent; margins: 12; topMargin: 72 } radius: 10 }
        }
        Block { Layout.topMargin: 10; implicitWidth: 70; implicitHeight: 16 }
        Repeater { model: 3; Line {} }
        Block { implicitWidth: 110; implicitHeight: 16 }
        Repeater { model: 2; Line { round: false } }
    }
    ShimmerLight {}
}
