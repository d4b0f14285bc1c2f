import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// What is selected, and the button that hands it over.
FootBar {
    id: root

    required property GalleryStateController controller

    shown: controller.selectedAssets.count > 0
    color: MediaLook.bar
    columnWidth: width

    RowLayout {
        spacing: Theme.Near

        ListView {
            Layout.fillWidth: true
            implicitHeight: 40
            orientation: ListView.Horizontal
            spacing: 6
            clip: true
            model: root.controller.selectedAssets
            delegate: GalleryThumb {
                width: 40
                height: 40
                size: 100
            }
        }
        Semibold { text: root.controller.selectedAssets.count + "/" + root.controller.limit; color: MediaLook.ink }
        IconButton {
            size: 44
            text: qsTr("done")
            color: MediaLook.ground
            bordercolor: MediaLook.line
            iconName: "check"
            iconColor: MediaLook.ink
            focusPolicy: Qt.TabFocus
            onClicked: root.controller.send()
        }
    }
}
