import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Core
import Quorvan.Components

// Stands in for the chats while they are loading.
Item {
    component Bone: Rectangle {
        implicitWidth: 40
        implicitHeight: 12
        radius: 6
        color: Theme.skeleton
    }

    clip: true

    ListView {
        anchors.fill: parent
        model: 20
        T.ScrollBar.vertical: Scrollbar {}
        delegate: Column {
            width: ListView.view.width

            RowLayout {
                x: 12
                width: parent.width - 24
                height: 56
                spacing: 18

                Bone { implicitHeight: 40; radius: 20 }
                Column {
                    spacing: 4
                    Bone { width: 140 }
                    Bone { width: 100 }
                }
                Item { Layout.fillWidth: true }
                Bone { implicitWidth: 50 }
            }
            DotedDivider { width: parent.width }
        }
    }
    ShimmerLight {}
}
