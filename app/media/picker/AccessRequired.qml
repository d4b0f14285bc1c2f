import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

ColumnLayout {
    id: root

    signal openSettings

    spacing: Theme.Near

    Icon { Layout.alignment: Qt.AlignHCenter; name: "photo_library"; size: 72; color: Theme.muted }
    Semibold { Layout.fillWidth: true; text: qsTr("photoaccessrequired"); size: Theme.Title }
    Regular { Layout.fillWidth: true; text: qsTr("allowphotoaccess"); color: Theme.muted }
    MyButton {
        Layout.alignment: Qt.AlignHCenter
        text: qsTr("opensettings")
        iconName: "settings"
        isiconfirst: true
        onClicked: root.openSettings()
    }
}
