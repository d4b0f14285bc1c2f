import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Says that there is nothing to show, with or without a picture.
ColumnLayout {
    id: root

    property string text: qsTr("nodataavl")
    property string image // such as "assets/svg/nodataimg.svg"

    spacing: Theme.Near

    Picture {
        Layout.alignment: Qt.AlignHCenter
        Layout.preferredWidth: 120
        Layout.preferredHeight: 120
        visible: root.image !== ""
        image: root.image
        cover: false
        tint: root.image.toLowerCase().endsWith(".svg") ? Theme.muted : "transparent"
        fallbackIcon: "image_not_supported"
    }
    Regular {
        Layout.fillWidth: true
        text: root.text
        size: Theme.Small
    }
}
